#pragma once

#include "owner/signin/sign_in.h"
#include "ui/web/web_view.h"

// Signs the owner in: with the stored refresh token if there is one, and otherwise at the cloud's web page.
class SignIn_SM : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(RiRode::SignIn, signIn)
    SCENE_REF(quor_WebView, webView)
    SCENE_REF(QQuickItem, webViewRange)
    VIEW_STATE(bool, isSignUp, false)
    // Whose page the owner is typing into.
    VIEW_STATE(QString, domainText, {})
    VIEW_STATE(bool, domainSSL, false)

public:
    static constexpr double pageLoadLimit = 60;

    Q_INVOKABLE void OnClickSkipButton();
    Q_INVOKABLE void WebViewBackKeyAction();

protected:
    void awake() override;
    void start() override;
    void update() override;
    void removed() override;

private:
    Task<> SignInCoroutine();
    // Empty when there is none; the owner has been told why.
    Task<Secret> GetSigninToken();
    Task<std::optional<QString>> RequestWebViewUrl();
    void CallWebView(const QString &urlToShow);
    Task<bool> waitForTokenPage();
    static void OnFailedSignIn();
    static void GoToNextScene(int nextSceneId);

    bool m_hasNewToken = false;
};
