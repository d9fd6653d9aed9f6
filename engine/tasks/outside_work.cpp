/*
 * Tracks living work by address and counts how many pieces are parked; work is pending while more
 * exists than is parked.
 */
#include "engine/tasks/outside_work.h"

#include <QMutex>
#include <QSet>

namespace {
QMutex mutex;
QSet<const OutsideWork *> running;
int parked = 0;
} // namespace

OutsideWork::OutsideWork()
{
    QMutexLocker lock(&mutex);
    running.insert(this);
}

OutsideWork::~OutsideWork()
{
    QMutexLocker lock(&mutex);
    running.remove(this);
}

OutsideWork::Parked::Parked()
{
    QMutexLocker lock(&mutex);
    ++parked;
}

OutsideWork::Parked::~Parked()
{
    QMutexLocker lock(&mutex);
    --parked;
}

bool OutsideWork::isPending()
{
    QMutexLocker lock(&mutex);
    return running.size() > parked;
}

void OutsideWork::giveUp()
{
    QMutexLocker lock(&mutex);
    // Work given up here still runs its destructor later, which then finds nothing to remove.
    running.clear();
}
