#pragma once

#include <QString>

// A WAV file that can be played: a small value, without the samples.
class SoundClip {
public:
    SoundClip() = default;
    // A sound of the app, such as "Sound/se/a-OneShot_tap_yes". Both give no clip for what is missing or no WAV.
    static SoundClip fromResource(const QString &name);
    static SoundClip fromFile(const QString &path);

    explicit operator bool() const { return !m_path.isEmpty(); }
    bool operator==(const SoundClip &) const = default;
    // The file's name without folder and ending.
    QString name() const;
    QString path() const { return m_path; }
    double length() const { return m_seconds; }

private:
    QString m_path;
    double m_seconds = 0;
};
