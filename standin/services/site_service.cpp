#include "engine/support/resources.h"
#include "standin/cloud.h"
#include "standin/services/cloud_services.h"

namespace standin {

Response page(const QString &name, const QMap<QString, QString> &values)
{
    QString html = QString::fromUtf8(builtInFile("pages/" + name + ".html").value_or(""));
    html.replace("{{head}}", QString::fromUtf8(builtInFile("pages/head.html").value_or("")));
    html.replace("{{face}}", "data:image/svg+xml;base64," + Resources::read("mivo_face", "svg").toBase64());
    for (const auto &[key, value] : values.asKeyValueRange())
        html.replace("{{" + key + "}}", value.toHtmlEscaped());
    return {html.toUtf8(), "text/html; charset=UTF-8"};
}

// Whatever web page the app opens (terms, help, the store) is one page that says which it stands for.
Routes siteRoutes()
{
    const auto show = [](const Call &call) { return page("site", {{"path", '/' + call.id("path")}}); };
    return {{"GET /{path...}", show, "*", "", Access::Anyone}};
}

} // namespace standin
