#pragma once

#include <QString>

namespace LimitedTimeEvent {

// An asset of a package that stands for one value, such as a list of clips.
template <class T> class DataObject {
public:
    explicit DataObject(QString path) : m_path(std::move(path)) {}
    virtual ~DataObject() = default;

    virtual T Get() const = 0;

protected:
    QString m_path;
};

} // namespace LimitedTimeEvent
