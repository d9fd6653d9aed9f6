#pragma once

// A friend's robot in the room, as the dance after a meal sees it.
class DancePartner {
public:
    virtual void ReadyDance() = 0;
    virtual void StartDance() = 0;
    virtual bool IsDanceWait() const = 0;
    virtual bool IsDanceEnd() const = 0;

protected:
    ~DancePartner() = default;
};
