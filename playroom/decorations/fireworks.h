#pragma once

#include "engine3d/effects/audio_source.h"

namespace quor_06_play {

// The evenings of August 2018.
class FireworksStarter : public Component {
    Q_OBJECT
    QML_ELEMENT

public:
    static QString GetResourcesPath(const QString &stage, const QString &type);

protected:
    void start() override { run(letOff()); }

private:
    Task<> letOff();
};

// One firework after another, from `startAt` to `endAt`.
class FireworksRandomAndContinueForDuration : public Component {
    Q_OBJECT
    QML_ELEMENT
    // See RoomResources::thing.
    SCENE_FIELD(QStringList, prefabs, {})
    SCENE_FIELD(QString, assetBundleName, {})
    SCENE_FIELD(QString, startAt, {})
    SCENE_FIELD(QString, endAt, {})

public:
    bool IsForDuration() const;

protected:
    void start() override;
};

// Sounds each burst of a firework as it begins, and takes the firework away in the end.
class FireworksAudioPlayer : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_OPTIONAL_REF(QObject, effectsRoot)
    SCENE_FIELD(float, volumeAdjustFactor, 0.5f)
    // A burst whose name begins with one of these has the sound of the same place among the object's AudioSources.
    SCENE_FIELD(QStringList, particleSystemPrefixes, {})
    SCENE_FIELD(double, autoDestroyTimer, 60)

protected:
    void start() override;

private:
    Task<> soundAfter(double delay, QPointer<AudioSource> source);
};

} // namespace quor_06_play
