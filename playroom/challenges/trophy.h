#pragma once

#include "engine/scene/component.h"

namespace quor_06_play {

// Opens its campaign's page. It stands beside a TapGesture.
class Trophy : public Component {
    Q_OBJECT

public:
    void SetCampaignSiteURL(const QString &url) { m_campaignSiteURL = url; }

protected:
    void start() override;

private:
    void OnTapped() const;

    QString m_campaignSiteURL;
};

} // namespace quor_06_play
