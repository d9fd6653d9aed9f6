#include "friends/screen/friend_history.h"

#include "friends/service/friend_names.h"
#include "ui/errors/tell_error.h"
#include "ui/loading/loading_icon.h"

Task<> FriendHistory::ShowHistoryCore(QString targetCdid)
{
    const auto status = co_await loadNames();
    if (status == LoadStatus::LoadError)
        co_await tellError(eStringID::QUOR_STR_ERR_PROFILE_NO_IMAGE);
    if (status != LoadStatus::Successed) // The owner may have put the download off.
        co_return;
    popup->showProfile = [this](const QString &cdid) { return showProfile(cdid); };
    popup->Clear();
    popup->open(RiRode::History::HistoryPopupController::Filter::Friend, targetCdid,
                quor_1072_friend_SM::GetMivoName(friendPage->profile(), false));
}

// Of the cards and the foods that the meals tell of.
Task<FriendHistory::LoadStatus> FriendHistory::loadNames()
{
    const LoadingGuard loading;
    if (!co_await m_messageCardDataManager->LoadMaster())
        co_return LoadStatus::LoadError;
    const TaskHandle foods = run(m_feedDataManager->LoadMaster());
    const LoadStatus cards = co_await m_loadMessageCardAssetBundle->LoadAssetBundle();
    co_await foods;
    co_return m_feedDataManager->IsLoadedMaster() ? cards : LoadStatus::LoadError;
}

Task<bool> FriendHistory::showProfile(QString cdid)
{
    // Not when the owner has opened and closed it again from that page.
    co_await friendPage->ShowProfileCoroutine(cdid, [this] {
        if (popup->CallByHistory)
            popup->Show();
    });
    co_return friendPage->panel->IsOpen();
}

#include "moc_friend_history.cpp"
