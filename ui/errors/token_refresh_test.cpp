#include "server/testing/signed_in_fixture.h"
#include "server/tokens/token_manager.h"
#include "ui/errors/error_popup.h"
#include "ui/loading/loading_icon.h"
#include "ui/screen/input_block.h"

namespace {

class RefreshAfterError : public SignedInTest {
public:
    void confirmAndRefresh()
    {
        loadQml("import Mivo.Ui; AppScene {}");
        ErrorPopup_Manager &popup = *Util::Utility::GetErrorPopupManager();
        popup.ShowPopup(ErrorPopup_Manager::eRetry);
        popup.SetParam([this] { ++retries; });
        popup.ShowPopup(ErrorPopup_Manager::eRefreshToken);
        advance(0.3);
        EXPECT_TRUE(item("CheckPowerOffRoot")->isVisible());

        tapText("OK");
        ASSERT_TRUE(runUntil(Util::Utility::IsShowLoadingIcon));
        EXPECT_TRUE(UIDisabledManager::Enable());
        EXPECT_EQ(retries, 0);
        EXPECT_TRUE(runUntil([] { return !UIDisabledManager::Enable(); }));
        EXPECT_FALSE(Util::Utility::IsShowLoadingIcon());
    }

    int retries = 0;
};

TEST_F(RefreshAfterError, RetriesWithTheNewToken)
{
    confirmAndRefresh();
    EXPECT_EQ(retries, 1);
    EXPECT_GT(quorAPITokenManager::Instance().GetTokenUpdateTime(), 0);
}

TEST_F(RefreshAfterError, UnblocksAndDoesNotRetryWhenItFails)
{
    cloud.switches.fail("POST /federated_token", 500, 100);
    confirmAndRefresh();
    advance(1);
    EXPECT_EQ(retries, 0);
}

} // namespace
