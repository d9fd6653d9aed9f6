#pragma once

#include "engine3d/space/renderer.h"

namespace quor_06_play {

// Shows the robot's newest photo, and opens it when it is tapped.
class PhotoStand : public Component {
    Q_OBJECT
    QML_ELEMENT
    // Hidden until there is a photo.
    SCENE_REF(QObject, contentRoot)
    SCENE_REF(QObject, photoRenderer)
    // Width by height; the photo is cut to it.
    SCENE_FIELD(double, aspect, 1)

public:
    enum class LoadingStatus { Init, Loading, NoPhotos, LoadCompleted, LoadFailed, NotDisplay };

    LoadingStatus Status() const { return m_status; }
    bool IsLoading() const { return m_status == LoadingStatus::Init || m_status == LoadingStatus::Loading; }
    // Before it starts: the photo of the last visit is shown without asking for a newer one.
    void SetUseCache(bool useCache) { m_useCache = useCache; }

    Q_INVOKABLE void OnTapped();

protected:
    void start() override;

private:
    Task<LoadingStatus> load();
    void showCached();

    LoadingStatus m_status = LoadingStatus::Init;
    bool m_useCache = false;
};

} // namespace quor_06_play
