#pragma once

#include <QThread>

namespace standin {

class Cloud;

// The stand-in cloud inside the app, in real time. Its addresses are in the configuration as soon as this exists;
// everything else happens beside the main thread, and requests that come early wait for it.
class CloudThread : private QThread {
public:
    // What the cloud has learnt is kept in `memoryFile` from one run to the next.
    explicit CloudThread(QString memoryFile);
    ~CloudThread() override;

private:
    void run() override;
    void showWindowTo(const QString &cdid);

    QString m_memoryFile;
    std::unique_ptr<Cloud> m_cloud;
};

} // namespace standin
