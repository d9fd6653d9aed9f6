/*
 * Flattens one behaviour of a content's server record into the plain fields that screens show, and
 * picks the language of its texts. SetInf() keeps the English and the Japanese texts side by side;
 * name() and description() choose between them only when asked, so a change of language needs no
 * refill.
 */
#include "contents/cache/behavior_details.h"

#include "contents/cache/content_cache.h"

ContentNames namesIn(const QString &languageTag, const QList<ContentNames> &names)
{
    // The tags must match exactly: "en" doesn't find "en-US".
    const auto found = std::ranges::find(names, languageTag, &ContentNames::language);
    return found == names.end() ? ContentNames() : *found;
}

// Assigns the whole object, so a field not named below returns to its default: updatedAt is -1
// again. A record that doesn't say whether it is hidden counts as shown.
void behaviorDetails::SetInf(const get_contents_Data_response &detail, qsizetype behaviorIndex,
                             ContentCategory category, eInstallStatus status)
{
    // An index out of range gives an empty behaviour, so only the behaviour's own fields stay
    // empty.
    const ContentBehavior behavior = detail.behaviors.value(behaviorIndex);
    const ContentNames en = namesIn("en-US", detail.contentNames), jp = namesIn("ja-JP", detail.contentNames);
    *this = {
        .InstallCategory = status,
        .BehaviorType = category,
        .contentName_en = en.title,
        .contentName_jp = jp.title,
        .cmid = detail.cmid,
        .appId = detail.id,
        .pronunciation_en = en.pronunciation,
        .pronunciation_jp = jp.pronunciation,
        .author = detail.author,
        .copyright = detail.copyright,
        .hidden = detail.hidden.value_or(false),
        .description_en = en.description,
        .description_jp = jp.description,
        .version = detail.version,
        .packageId = detail.id,
        .cdid = detail.cdid,
        .behaviorId = behavior.id,
        .behavior_Name_en = namesIn("en-US", behavior.behaviorNames).title,
        .behavior_Name_jp = namesIn("ja-JP", behavior.behaviorNames).title,
        .iconBase64 = behavior.iconBase64,
    };
}

QString behaviorDetails::name() const
{
    return contentCache().GetContentLanguage(*this) == "ja-JP" ? eitherOf(behavior_Name_jp, behavior_Name_en)
                                                               : eitherOf(behavior_Name_en, behavior_Name_jp);
}

QString behaviorDetails::description() const
{
    return contentCache().GetContentLanguage(*this) == "ja-JP" ? eitherOf(description_jp, description_en)
                                                               : eitherOf(description_en, description_jp);
}
