#include "devtools/scaffolding/editor_signin.h"

#include "engine/support/config.h"

#include <QJsonValue>

namespace EditorSigninHelper {

std::optional<EditorSigninConfig> Config()
{
    const QJsonValue given = ::Config::value("editorSignin");
    if (!given.isObject())
        return std::nullopt;
    return {{given["EditorSigninEnabled"].toBool(), given["CommandPath"].toString(), given["ScriptPath"].toString()}};
}

bool IsEditorSigninEnabled()
{
    return Config().value_or(EditorSigninConfig()).EditorSigninEnabled;
}

SigninResult Signin(const QString &, const QString &, const QString &)
{
    return {};
}

} // namespace EditorSigninHelper
