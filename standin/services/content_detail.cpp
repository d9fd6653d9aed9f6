/*
 * Builds the JSON that describes one content, from its catalogue entry and an extension that may
 * carry names of its own. Names and icon are worked out first, then placed under a key that
 * depends on the content's type, and the entry's remaining fields are merged in at the end.
 */
#include "standin/services/content_detail.h"

#include "standin/cloud.h"
#include "standin/services/cloud_pictures.h"

namespace standin {
namespace {

List namesOf(const Data &content)
{
    List names;
    for (const QString language : {"en-US", "ja-JP"}) {
        const QJsonValue title = inLanguage(content["title"].value(), language);
        names.append(Object{{"language", language},
                            {"title", title},
                            {"pronunciation", title},
                            {"description", inLanguage(content["description"].value(), language)}});
    }
    return names;
}

QJsonValue iconOf(const Data &content)
{
    // Without an icon no file is looked up, and the result is a JSON null. Otherwise the SVG is
    // rendered to PNG, since the field holds a picture as Base64 text.
    const auto drawing =
        content["icon"].exists() ? builtInFile("files/contents/" + content["icon"].text()) : std::nullopt;
    return drawing ? QString(encoded(QImage::fromData(*drawing, "svg"), "png").toBase64()) : QJsonValue();
}

} // namespace

Object contentDetail(const Data &content, const Object &extension)
{
    const QString cmid = content.key(), type = content["type"].text();
    const List names = namesOf(content);
    Object detail{{"cmid", cmid},
                  {"id", cmid},
                  {"version", contentVersion},
                  {"size", "204800"},
                  {"author", "Mivo"},
                  {"hidden", false},
                  {"copyright", "© Pluv"},
                  {"contentNames", extension["content_names"].toArray(names)}};
    if (type == "behavior") {
        // `toArray` falls back to the catalogue names when the extension has no list here.
        const List ownNames = extension["behaviors"][0]["behavior_names"].toArray(names);
        detail["behaviors"] = List{Object{{"id", cmid},
                                          {"root", true},
                                          {"additionalCommand", List()},
                                          {"behaviorNames", ownNames},
                                          {"iconBase64", iconOf(content)}}};
    } else {
        // The key is made from the type: a type "eye" would give "eyeSkins".
        detail[type + "Skins"] =
            List{Object{{"skinId", content["skinId"].value()}, {"skinNames", names}, {"iconBase64", iconOf(content)}}};
    }
    Object rest = content.object();
    // These four have already gone into the names, the icon and the skin, so they must not appear
    // again in their raw form. Fields such as `type` stay and are passed on.
    for (const char *used : {"title", "description", "icon", "skinId"})
        rest.remove(used);
    return merged(detail, rest);
}

} // namespace standin
