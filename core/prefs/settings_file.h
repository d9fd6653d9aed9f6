#pragma once

#include "core/json/json.h"

// A record in a file that only its owner can read. It is written whole beside the old one and then renamed into
// place, so a crash leaves one or the other.
class SettingsFile {
public:
    explicit SettingsFile(QString path) : m_path(std::move(path)) {}

    // A fresh record when there is no file, or one that can't be read.
    template <class T> T load() const
    {
        auto record = Json::read<T>(read());
        if (!record)
            setAside();
        return std::move(record).value_or(T());
    }

    template <class T> bool save(const T &record) const { return write(Json::write(record)); }

private:
    QByteArray read() const;
    bool write(const QByteArray &bytes) const;
    void setAside() const;

    QString m_path;
};
