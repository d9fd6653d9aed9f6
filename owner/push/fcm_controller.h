#pragma once

#include "owner/push/push_client.h"

// Keeps the phone's push topics in line with region, language and user, and hands an opened message to the deep links.
// Whoever changes one of those calls ApplySettings().
class FCMController : public Service<FCMController> {
public:
    // The boot scene's step: from now on tokens and messages arrive at the two handlers below.
    void registerHandlers();
    void OnTokenReceived(const Secret &token);
    void OnMessageReceived(const PushMessage &message);
    void OnPushNotificationReceived(bool opened, const QMap<QString, QString> &data);

    bool IsGoogleServiceAvailable() const;
    // Shows the system's own dialog when they aren't.
    void CheckGoogleServiceAvailable();
    bool IsCanceledGoogleServiceUpdate() const { return m_isDialogCanceled; }

    // The id counts on signing out too: its topics are the ones to leave.
    void SetSignIn(bool enable, const QString &cuid);
    void SetEnable(bool enable);
    bool IsEnable() const;
    bool IsChangeLanguage() const;

    // With `withToken` and no token in this run yet, it renews the token, whose arrival sets the topics.
    // False when such a renewal is running already.
    bool ApplySettings(bool withToken);
    bool IsApplySettings() const { return m_renewal.isRunning(); }
    // Tells the server that the owner takes notifications, unless it knows.
    void CheckAndPutNotificationEnable();

    void Subscribe(const QString &topic);
    void Unsubscribe(const QString &topic);
    // Only iOS has such a badge.
    void ClearIconBadge() {}

    Secret OnTokenReceivedToken;

private:
    void SetEnableCore();
    void joinOnly(const QString &audience, const QStringList &audiences);
    Task<> ApplySettingsCoroutine();
    Task<> PutNotificationEnableCoroutine();

    bool m_isSignIn = false;
    bool m_isDialogCanceled = false;
    TaskHandle m_renewal;
};
