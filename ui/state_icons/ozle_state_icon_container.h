#pragma once

#include <QString>

#include <optional>

class Picture;
struct RobotInfo;

// The small icon that tells of a robot's exceptional state, wherever the app shows a robot.
class OzleStateIconContainer {
public:
    // Of several states, the one named first counts.
    enum class EState { Normal, Hospitalized, Patrolling, BrovanMode, DevelopmentMode, PrimMode };

    // Names of pictures, the last one for a popup's head.
    struct StateIcon {
        QString m_normalIcon, m_shadowIcon, emblem;
    };

    static EState GetEState(bool hospitalized, bool patrolling, bool brovanMode, bool developmentMode, bool primMode);
    static EState GetEState(const RobotInfo &robotInfo);

    // None for the normal state. These two also take whatever GetEState() takes.
    static std::optional<StateIcon> GetStateIcon(EState state);
    template <class... Facts> static std::optional<StateIcon> GetStateIcon(const Facts &...facts)
    {
        return GetStateIcon(GetEState(facts...));
    }

    // The image is active only while there is an icon.
    static void SetIcon(Picture *image, bool isShadow, const std::optional<StateIcon> &icon);
    template <class... Facts> static void SetIcon(Picture *image, bool isShadow, const Facts &...facts)
    {
        SetIcon(image, isShadow, GetStateIcon(facts...));
    }
};
