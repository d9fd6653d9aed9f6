#include "server/rest/content_records.h"

#include "engine/support/log.h"
#include "server/rest/read_with.h"

namespace {

template <class Item>
std::optional<Item> findOrLog(const QList<Item> &items, QString Item::*key, const QString &wanted,
                              const QString &keyName)
{
    const auto found = std::ranges::find(items, wanted, key);
    if (found != items.end())
        return *found;
    Log::debug("not found: " + keyName + '=' + wanted);
    return std::nullopt;
}

void changeNames(get_contents_extension_Data_response &extension, const QString &language,
                 const std::function<void(ContentNames &)> &change)
{
    const auto changeIn = [&](QList<ContentNames> &list) {
        for (ContentNames &names : list) {
            if (names.language == language)
                change(names);
        }
    };
    changeIn(extension.content_names);
    for (ExtensionBehavior &behavior : extension.behaviors)
        changeIn(behavior.behavior_names);
}

} // namespace

ExtensionBehavior ContentBehavior::ToExtensionData() const
{
    return {
        id,   root,      path, monitorInfo, expectedInfo, additionalCommand, timeOut, staminaConsumption, behaviorNames,
        icon, iconBase64};
}

ContentBehavior ExtensionBehavior::ToNormalData() const
{
    return {id,
            root,
            path,
            monitor_info,
            expected_info,
            additional_command,
            time_out,
            stamina_consumption,
            behavior_names,
            icon,
            icon_base64};
}

auto get_contents_Data_response::GetKind(const QString &kind) -> eFilter
{
    const auto found = std::find(std::begin(Filter), std::end(Filter), kind);
    return found == std::end(Filter) ? eFilter::Non : eFilter(found - Filter);
}

QString get_contents_Data_response::FilterName(eFilter filter)
{
    return size_t(filter) < std::size(Filter) ? Filter[size_t(filter)] : "";
}

std::optional<ContentNames> get_contents_Data_response::GetContentsNameByLangage(const QString &tag,
                                                                                 const QList<ContentNames> &names)
{
    return findOrLog(names, &ContentNames::language, tag, "lang");
}

std::optional<ContentNames> get_contents_Data_response::GetContentsNameByLangage(quor00_TextManager::eLanguage language,
                                                                                 const QList<ContentNames> &names)
{
    return GetContentsNameByLangage(quor00_TextManager::LanguageToBCP47(language), names);
}

std::optional<ContentBehavior> get_contents_Data_response::GetBehavior(const get_contents_Data_response &content,
                                                                       const QString &behaviorId)
{
    return findOrLog(content.behaviors, &Behaviors::id, behaviorId, "behaviorId");
}

std::optional<ContentNames>
get_contents_Data_response::GetBehaviorNameByLangage(const get_contents_Data_response &content,
                                                     const QString &behaviorId, const QString &tag)
{
    const auto behavior = GetBehavior(content, behaviorId);
    return behavior ? GetContentsNameByLangage(tag, behavior->behaviorNames) : std::nullopt;
}

get_contents_extension_Data_response
get_contents_extension_Data_response::FromContentDataResponse(const get_contents_Data_response &content)
{
    get_contents_extension_Data_response extension{content.contentNames};
    for (const ContentBehavior &behavior : content.behaviors)
        extension.behaviors.append(behavior.ToExtensionData());
    return extension;
}

void get_contents_extension_Data_response::SetTitle(const QString &language, const QString &value)
{
    changeNames(*this, language, [&](ContentNames &names) { names.title = names.pronunciation = value; });
    for (Behaviors &behavior : behaviors) {
        for (AdditionalCommand &command : behavior.additional_command) {
            if (command.language == language)
                command.pronunciation = value;
        }
    }
}

void get_contents_extension_Data_response::SetDescription(const QString &language, const QString &value)
{
    changeNames(*this, language, [&](ContentNames &names) { names.description = value; });
}

auto get_robots_installableContents_Data_response::GetContetsDataFilterType(get_contents_Data_response::eFilter filter)
    -> eFilter
{
    using Kind = get_contents_Data_response::eFilter;
    switch (filter) {
    case Kind::Purchased: return eFilter::Purchased;
    case Kind::Public: return eFilter::Public;
    case Kind::Preinstall: return eFilter::Preinstall;
    case Kind::Achievement: return eFilter::Achievement;
    case Kind::Friend: return eFilter::Friend;
    default: return eFilter::Unknown;
    }
}

std::optional<ContentPermission> ContentPermission::fromAnswer(const QByteArray &answer)
{
    return readWith<ContentPermission>("permit", answer);
}
