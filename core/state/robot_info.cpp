/*
 * Turns a robot's raw values into what the screens show: dates, one of eight characters, the
 * strongest emotion, and the text or colour for each. The results are enum values that double as
 * indexes into the tables here, so the order of ePersonality and eEmotion has to change together
 * with those tables. No function here reads a RobotInfo's fields; the callers pass in what is
 * needed.
 */
#include "core/state/robot_info.h"

#include "core/texts/text_manager.h"
#include "core/time/date_utility.h"
#include "engine/support/log.h"

#include <cmath>

std::optional<QDateTime> RobotInfo::GetBirthDay(const QString &text)
{
    return Util::DateUtility::RobotDateOfBirthToDateTime(text);
}

std::optional<QDateTime> RobotInfo::GetBirthDayUtc(const QString &text)
{
    return Util::DateUtility::RobotDateOfBirthToDateTime(text, Qt::UTC);
}

RobotInfo::ePersonality RobotInfo::GetPersonality(double openness, double extroversion)
{
    using enum ePersonality;
    // Comparisons with NaN are false, so without this check a NaN openness with extroversion 0.9
    // would pass as Easygoing.
    if (std::isnan(openness) || std::isnan(extroversion)) {
        Log::warning("性格判定エラー");
        return Wild;
    }
    // Mild means closer than 0.25 to the centre (0.5, 0.5). For 0.6 and 0.3 the distance is about
    // 0.22, which gives LittleWild; for 0.7 and 0.3 it is about 0.28, which gives Wild.
    const float a = float(openness) - 0.5f;
    const float b = float(extroversion) - 0.5f;
    const bool mild = std::sqrt(a * a + b * b) < 0.25f;
    const bool outgoing = extroversion >= 0.5;
    if (openness >= 0.5)
        return outgoing ? (mild ? LittleCute : Cute) : (mild ? LittleWild : Wild);
    return outgoing ? (mild ? LittleEasygoing : Easygoing) : (mild ? LittleShy : Shy);
}

QString RobotInfo::GetPersonalityText(ePersonality type)
{
    using enum eStringID;
    constexpr eStringID texts[] = {QUOR_STR_INF_OZLE_SCRN_PERSONARITY_01, QUOR_STR_INF_OZLE_SCRN_PERSONARITY_02,
                                   QUOR_STR_INF_OZLE_SCRN_PERSONARITY_03, QUOR_STR_INF_OZLE_SCRN_PERSONARITY_04,
                                   QUOR_STR_INF_OZLE_SCRN_PERSONARITY_05, QUOR_STR_INF_OZLE_SCRN_PERSONARITY_06,
                                   QUOR_STR_INF_OZLE_SCRN_PERSONARITY_07, QUOR_STR_INF_OZLE_SCRN_PERSONARITY_08};
    // None is 0 and would index the table at -1.
    if (type < ePersonality::Wild || type > ePersonality::LittleEasygoing) {
        Log::warning("GetPersonalityText 予期しない値です");
        return "";
    }
    return textOf(texts[int(type) - int(ePersonality::Wild)]);
}

RobotInfo::eEmotion RobotInfo::strongestOf(std::initializer_list<double> axes)
{
    // Each axis runs between two neighbours of eEmotion. Of equals, the earlier wins.
    int candidate = int(eEmotion::Anticipation);
    int strongest = candidate;
    double strength = 0;
    for (const double axis : axes) {
        // The positive end of an axis is tried before the negative one, and the candidate moves on
        // after each. With 0.1, 0.2, 0.3, -0.5 the last step compares 0.5 and yields Disgust.
        for (const double value : {axis, -axis}) {
            if (value > strength) {
                strength = value;
                strongest = candidate;
            }
            ++candidate;
        }
    }
    return eEmotion(strongest);
}

QColor RobotInfo::GetEmotionColor(eEmotion emotion)
{
    // Indexed from None to Disgust without a range check.
    constexpr const char *emotionColor[] = {"#FFAAAA", "#E1B57F", "#7EC0BE", "#8BAB81", "#D07974",
                                            "#E6CE48", "#338FB5", "#BFCA72", "#C1A3C5"};
    return emotionColor[int(emotion)];
}
