/*
 * Shows one skin and carries out what the owner asks of it: changing to it, installing it again,
 * or going back to the default. A change installs the skin first where the robot lacks it, then
 * use() has the setting written and the screen's list rebuilt. The page is then filled again from
 * EquipmentEyesDetails, which showList() has just renewed.
 */
#include "contents/skins/skin_page.h"

#include "contents/skins/skin_change.h"
#include "core/state/global_params.h"
#include "engine/support/config.h"
#include "ui/loading/loading_icon.h"

using SkinPage = quor_1047_content_Infomation;
using Skin = eyesDetails::Skin;
using enum eStringID;

void SkinPage::Open(const eyesDetails &entry)
{
    constexpr eStringID genre_tbl_[] = {QUOR_STR_BTN_ACTION_STANDERD, QUOR_STR_BTN_ACTION_PURCHASE,
                                        QUOR_STR_LBL_EYE_DETAIL_DELIVERY};
    const Skin &skin = (Now_eyesDetails = entry).Eyes;
    name = skin.GetName();
    icon = skin.iconBase64;
    genre = textOf(genre_tbl_[skin.genre]);
    description = skin.GetDescription();
    credits = textOf(QUOR_STR_GUD_EYE_DETAIL_CREATER) + skin.author + '\n' + textOf(QUOR_STR_GUD_EYE_DETAIL_DATE_GET)
              + skin.date + '\n' + textOf(QUOR_STR_GUD_ACT_DETAIL_FINISH) + skin.version + "\n\n"
              + textOf(QUOR_STR_GUD_ACT_DETAIL_COPYRIGHT) + skin.copyright;
    // The screen marks a skin from the list as LIST_SELECT, so any other type belongs to the one
    // in use.
    isInUse = entry.Type != eyesDetails::LIST_SELECT;
    offersUpdate = entry.Type == eyesDetails::DEFAULT_UPDATE || entry.Type == eyesDetails::NON_DEFAULT_UPDATE;
}

void SkinPage::begin(Task<> flow)
{
    // A flow that arrives while another runs is dropped, not queued, so a double tap on Change
    // writes one setting.
    if (!m_flow.isRunning())
        m_flow = run(std::move(flow));
}

Task<> SkinPage::ChangeStart(Skin skin)
{
    const LoadingGuard loading;
    // A standard skin goes straight to the setting. For the others, a failed install ends the flow
    // before the setting is touched.
    const bool isOnRobot = skin.genre == Skin::STANDARD || SkinChange::IsInstallContent(skin.skinId, screen->kind());
    if (isOnRobot || co_await SkinChange::BehaviorDetail_btn_Remember_Proc(skin))
        co_await use(skin.skinId, skin.appId);
}

Task<> SkinPage::VerisonUpdateStart(Skin skin)
{
    const LoadingGuard loading;
    if (!co_await SkinChange::BehaviorDetail_btn_Remember_Proc(skin))
        co_return;
    eyesDetails &inUse = screen->EquipmentEyesDetails;
    // The type falls back from an update to its plain form, or the reopened page would go on
    // offering the update.
    inUse.Type = inUse.Eyes.genre == Skin::STANDARD ? eyesDetails::DEFAULT : eyesDetails::NON_DEFAULT;
    Open(inUse);
}

Task<> SkinPage::BaseChangeStart()
{
    const LoadingGuard loading;
    const QString defaults = screen->kind().defaultsInConfig;
    if (co_await use(Config::text(defaults + ".DefaultSkinId"), Config::text(defaults + ".DefaultAppId")))
        screen->DetailReturn();
}

Task<bool> SkinPage::use(QString skinId, QString appId)
{
    const bool hasReported = co_await SkinChange::use(skinId, appId, screen->kind());
    screen->showList();       // Also after a failure: the fresh setting may name a skin that was chosen elsewhere.
    if (!screen->showsVoices) // The robot's likeness in the wardrobe would keep the old eyes until it has been home.
        app().SetRobotEyeSkinId(app().cdid(), screen->kind().skinIdInUse());
    // Eyes is empty when no listed skin matches the setting; the page then keeps what it showed.
    if (hasReported && !screen->EquipmentEyesDetails.Eyes.skinId.isEmpty())
        Open(screen->EquipmentEyesDetails);
    co_return hasReported;
}

#include "moc_skin_page.cpp"
