/*
 * Turns taps, drags and button presses on the map into requests that add, change or remove chili
 * peppers. showMenu opens the cluster and fills the state that the buttons share: the spot, the
 * size and the id of the chosen pepper, if there is one. That id decides whether OK changes a
 * pepper or adds one. The requests go out through hontaiMap, and the coroutines wait there for the
 * outcome.
 */
#include "security/home_map/territory_editor.h"

#include "core/analytics/action_log_controller.h"
#include "security/service/patrol_dialogs.h"
#include "server/queue/api_controller.h"
#include "ui/loading/loading_icon.h"
#include "ui/navigation/screens.h"

using namespace Patrol;
using namespace Security;
using enum eStringID;
using TerritoryEditor = quor_1069_hontai_map_TerritoryEditor;

namespace {

void logAction(const QString &label)
{
    ActionLogController::Instance().SendAction_GeneralSingleAction(label);
}

// Strict and per axis: 1.000 and 1.009 are near each other, 1.000 and 1.020 are not.
bool isNear(const Record::Semantic &marker, QPointF position)
{
    return std::abs(marker.x - position.x()) < 0.01 && std::abs(marker.y - position.y()) < 0.01;
}

} // namespace

void TerritoryEditor::awake()
{
    view().UpdateRedChiliCount = [this](int count) {
        // Kept as a number besides the text, because AddRedChili compares it with the limit.
        useTerritoryPoint = count;
        pointCountText = text(QUOR_STR_VAL_MAP_WALL_NUMBER_REPL)
                             .replace("[NUMBER]", QString::number(count))
                             .replace("[MAX]", QString::number(maxTerritoryPoint));
    };
    // While the cluster is open, no other pepper can be dragged.
    view().OnPressedHandle = [this](MapMarker &marker) {
        if (!isShowMenu)
            showMenu(SecurityMap::positionOf(marker), &marker);
        // showMenu has just stored this id if the cluster was closed, so the first press can drag
        // at once. While a pepper is being added the id is empty and matches no marker.
        return m_selectedId == marker.Id;
    };
    view().OnTransformedHandle = [this](MapMarker &marker) { ClickPos = SecurityMap::positionOf(marker); };
}

// ClickPos is a spot on the map, so its place in the view is worked out anew each time and the
// cluster follows when the map moves.
void TerritoryEditor::lateUpdate()
{
    if (isShowMenu)
        place = view().placeOf(ClickPos);
}

void TerritoryEditor::OnClick_Map(QPointF position)
{
    if (isShowMenu)
        return;
    // A marker under the finger goes before free floor; a tap on neither does nothing.
    if (const MapMarker *marker = view().GetTherePointedSemantic(position, ESemanticCategory::restriction))
        showMenu(SecurityMap::positionOf(*marker), marker);
    else if (view().IsSemanticSettable(position))
        showMenu(position, nullptr);
}

void TerritoryEditor::showMenu(QPointF position, const MapMarker *marker)
{
    ClickPos = position;
    // Keeps the id rather than the pointer, as the marker may be gone by the time a button is
    // pressed.
    m_selectedId = marker ? std::optional(marker->Id) : std::nullopt;
    isLarge = marker && *marker->rangeRadius > 1;
    isShowMenu = true;
}

void TerritoryEditor::OnClick_EditCancel()
{
    // m_selectedId stays as it is, because ConfirmRemoveRedChili still reads it after calling
    // this.
    isShowMenu = false;
    view().ResetModifiedSemanticInfo();
}

void TerritoryEditor::OnClick_EditSelectSize(bool large)
{
    ActionLogController::Instance().SendAction_MapRedPepperSize(large ? "Medium" : "Small");
    isLarge = large;
}

Task<bool> TerritoryEditor::confirm(eStringID title, eStringID yes, bool deletes)
{
    // The texts have to be in place before Ask opens the dialog.
    question = text(title).replace("[REPL_POINT]", text(REPL_POINT_REDCHILI));
    yesText = text(yes);
    asksToDelete = deletes;
    return yesNoDialog->Ask(Screens::HomeMap);
}

void TerritoryEditor::withdrawQuestion()
{
    // Does nothing while the dialog is closed or still moving.
    if (yesNoDialog->IsOpen() && !yesNoDialog->IsAnimation())
        yesNoDialog->OnClickNoButton();
}

Record::SemanticRequest TerritoryEditor::request() const
{
    auto pepper = MakeSemanticRequestInput(ESemanticType::place, ESemanticCategory::restriction, hontaiMap->map()->id,
                                           ClickPos, MapMarker::RedChiliName);
    // MapMarker::isLarge looks for the word "large" in this text, so the two must change together.
    pepper.userDefined->data = isLarge ? R"({"size":"large"})" : R"({"size":"normal"})";
    return pepper;
}

// At the limit, the robot drops the oldest by itself.
Task<> TerritoryEditor::AddRedChili()
{
    isShowMenu = false;
    // The tenth pepper is sent without a question; with ten there already, the owner is asked
    // first.
    const bool isFull = useTerritoryPoint >= maxTerritoryPoint;
    if (isFull) {
        ActionLogController::Instance().SendAction_MapMaxRedPepperPopupTransition({"EnterMaxRedPepperPopup"});
        if (!co_await confirm(QUOR_STR_GUD_MAP_CONFIRM_ADD, QUOR_STR_BTN_MAP_ADD_POINT, false))
            co_return;
    }
    logAction(isFull ? "OverwriteRedPepper" : "SendRedPepper");
    co_await hontaiMap->AddSemantic(request());
}

Task<> TerritoryEditor::ModifyRedChili(QString id)
{
    logAction("SendRedPepper");
    const auto stored = hontaiMap->GetSemantic(id);
    const QPointer<MapMarker> marker = view().GetSemanticGo(id);
    if (!stored || !marker)
        co_return;
    isShowMenu = false;
    // Neither moved by a noticeable distance nor resized, so there is nothing to send.
    if (isNear(*stored, ClickPos) && MapMarker::isLarge(*stored) == *isLarge)
        co_return;

    // Built once before the wait, since ClickPos and isLarge may change while the robot works. The
    // check below must compare with what was sent.
    const Record::SemanticRequest wanted = request();
    const auto showsIt = [&](const Record::Map &) {
        const auto now = hontaiMap->GetSemantic(id);
        return now && now->userDefined && now->userDefined->data == wanted.userDefined->data
               && isNear(*now, {wanted.x, wanted.y});
    };
    marker->IsDragging = true;
    co_await hontaiMap->changeMarker(
        quorAPIRequest_AppSyncVorlithMutationUpdateSemanticRequest(currentRobot(), id, wanted), showsIt);
    // The marker can be deleted during the wait; the QPointer is then null.
    if (marker)
        marker->IsDragging = false;
    view().ResetModifiedSemanticInfo();
}

Task<> TerritoryEditor::ConfirmRemoveRedChili()
{
    // With no pepper chosen there is no question, and the button just cancels.
    if (m_selectedId && !co_await confirm(QUOR_STR_GUD_MAP_CONFIRM_DEL, QUOR_STR_BTN_MAP_DEL_POINT, true))
        co_return;
    OnClick_EditCancel();
    if (!m_selectedId)
        co_return;
    logAction("RemoveRedPepper");
    co_await hontaiMap->RemoveSemantic(*m_selectedId);
}

Task<> TerritoryEditor::ConfirmRemoveAllRedChili()
{
    if (!co_await confirm(QUOR_STR_GUD_MAP_CONFIRM_DEL_ALL, QUOR_STR_BTN_MAP_DEL_ALL_POINT, true))
        co_return;
    OnClick_EditCancel();
    const LoadingGuard loading;
    bool hasFailed = false;
    // Iterates over its own copy of the list, as the map can be replaced during each wait.
    for (const auto markers = hontaiMap->map()->semantics; const Record::Semantic &marker : markers) {
        if (!MapMarker::isRedChili(marker))
            continue;
        // If the second of five removals fails, the last three are sent without waiting for their
        // results.
        if (hasFailed) // Of a robot that sleeps, each would take a minute.
            quorAPIController::Instance().Request(
                quorAPIRequest_AppSyncVorlithMutationRemoveSemanticRequest(currentRobot(), marker.id));
        else
            hasFailed = !co_await hontaiMap->RemoveSemantic(marker.id);
    }
    if (hasFailed) {
        // Gives those unawaited requests time before the map is read again to show what is left.
        co_await seconds(MapOperationResendingSec);
        co_await hontaiMap->readMap();
    }
}

#include "moc_territory_editor.cpp"
