/*
 * Sends the owner's orders to the current robot and tells listeners of them. HontaiRequest finds
 * the request's maker by the command's number, hands the request over and emits sent without
 * knowing the outcome. HontaiBehaviour raises a flag while its own request is awaited, and both
 * methods turn new work away while it is up.
 */
#include "security/console/console_commands.h"

#include "security/service/patrol_dialogs.h"
#include "server/device/remote_control_messages.h"
#include "server/queue/api_controller.h"

#include <QScopedValueRollback>

namespace {

// Gives the makers of different request classes one function type, so that they fit in one array.
template <auto make> AnyRequest message(const QString &cdid)
{
    return make(cdid);
}

using Move = quorAPIRequest_DevicesMessagePatrolRequestMove;
using Turn = quorAPIRequest_DevicesMessagePatrolRequestTurn;
using Head = quorAPIRequest_DevicesMessagePatrolRequestMoveHead;
using Motion = quorAPIRequest_DevicesMessagePatrolRequestMotion;

// In the order of Command.
constexpr std::array messages{
    message<Move::MoveFront>,     message<Move::MoveBack>,  message<Move::MoveLeft>,   message<Move::MoveRight>,
    message<Turn::TurnLeft>,      message<Turn::TurnRight>, message<Head::MoveHeadUp>, message<Head::MoveHeadLeft>,
    message<Head::MoveHeadRight>, message<Motion::Bark>,    message<Motion::Howling>,  message<Motion::SaluteSit>,
    message<Motion::Whistle>,
};

} // namespace

void ConsoleCommands::HontaiRequest(Command command)
{
    if (m_isHontaiBehaviouring)
        return Log::debug("HontaiRequest : failed(now behaviouring)");
    // TurnLeft is 4 and picks the fifth entry, so a new Command needs its maker at the same place.
    quorAPIController::Instance().Request(messages[command](Security::currentRobot()));
    emit sent(command);
}

Task<> ConsoleCommands::HontaiBehaviour(QString appId, QString behaviourId)
{
    if (m_isHontaiBehaviouring)
        co_return Log::debug("HontaiBehaviour : failed(now behaviouring)");
    // Lowers the flag however the coroutine ends, even if it is destroyed while waiting.
    const QScopedValueRollback busy(m_isHontaiBehaviouring, true);
    co_await sendWithLoadingIcon(
        quorAPIRequest_DevicesMessageApplicationPackageNominated(Security::currentRobot(), appId, behaviourId));
}

#include "moc_console_commands.cpp"
