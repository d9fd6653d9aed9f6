/*
 * Reads the robot's status once at the start, and again on each retry, and turns it into the named
 * facts that the view shows. An unusable answer sets hasFailed and leaves the facts as they were.
 */
#include "setup/update/device_info_screen.h"

#include "server/legacy/quor_processor.h"
#include "setup/common/setup_steps.h"
#include "ui/sound/sound_manager.h"

using namespace Setup;
using Screen = quor_30_31_hontai_setting_equipmentinfo_systemupdate_SM;

QString Screen::freeMemoryText(qint64 bytes)
{
    if (bytes < 1)
        return "0";
    // Chooses the largest unit that fits, up to GB. 1536 is below 1 << 20, so power is 1 and 1536
    // / 1024 gives "1.5KB". The multiplication binds before the shift, so the divisor is 1 << 10,
    // 1 << 20 or 1 << 30.
    const int power = bytes < 1 << 20 ? 1 : bytes < 1 << 30 ? 2 : 3;
    return QString::number(double(bytes) / (1 << 10 * power), 'f', 1) + QStringList{"KB", "MB", "GB"}[power - 1];
}

void Screen::start()
{
    bindHeader(*header, {}, [] { Util::Utility::GoToScene(Screens::RobotSettings); });
    header->setHomeButton([] {
        Util::Utility::Play_SE(SE::Yes);
        Util::Utility::GoToScene(Screens::Home);
    });
    run(load());
}

Task<> Screen::load()
{
    const LegacyResult result =
        co_await quorProcessor::GetInstance().call(quorProcessor::get_robots_systemStatus, {.cdid = app().cdid()});
    const auto answer = result.read<Status>();
    // An answer whose status equals a default one carries no data and counts as a failure. A later
    // good answer clears the flag again.
    hasFailed = !answer || answer->systemStatus == SystemStatus();
    if (hasFailed)
        co_return;
    const SystemStatus &status = answer->systemStatus;
    // Only Wi-Fi has an address to show. LTE gets a text in its place, and with another network
    // the field stays empty.
    const QString address = status.activeNetwork == "Wi-Fi" ? status.wifiNetwork.ip
                            : status.activeNetwork == "LTE" ? textOf(eStringID::QUOR_STR_LBL_HARD_INFO_LTE_CONNECT)
                                                            : "";
    facts = {{"name", status.name},
             {"model", status.modelNumber.trimmed()},
             {"serialNumber", status.serialNumber},
             {"version", status.firmwareVersion},
             {"ipAddress", address},
             {"macAddress", status.wifiHwAddress},
             {"imei", status.imei},
             {"freeMemory", freeMemoryText(status.storageAvailableBytes)}};
}

#include "moc_device_info_screen.cpp"
