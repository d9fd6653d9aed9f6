#pragma once

#include <QString>

#include <optional>

// The place for a script that signs a developer in without the web page. There is no such script, so it gives no token.
struct EditorSigninConfig {
    bool EditorSigninEnabled = false;
    QString CommandPath, ScriptPath;
};

namespace EditorSigninHelper {

struct SigninResult {
    SigninResult(const QString &token = {}, const QString &error = {})
        : SigninToken(token.trimmed()), Error(error.trimmed())
    {}
    bool IsSuccess() const { return Error.isEmpty(); }

    QString SigninToken, Error;
};

// From "editorSignin" in the configuration. None without that.
std::optional<EditorSigninConfig> Config();
bool IsEditorSigninEnabled();
SigninResult Signin(const QString &username, const QString &password, const QString &signinUrl);

} // namespace EditorSigninHelper
