#pragma once

#include "server/slots/mobile_data_repository.h"
#include "server/slots/play_learn_data.h"

// The play room's counts: in a robot's slot once it is set up, in the user's before. The "Learn" slots are the older
// form, which is read when the newer one doesn't exist yet.
inline constexpr MobileDataConfig PlayContactsConfig{"playContacts", MobileDataConfig::Owner::Robot,
                                                     MobileDataConfig::Encoding::Compressed};
inline constexpr MobileDataConfig PlayLearnConfig{"playLearn", MobileDataConfig::Owner::Robot,
                                                  MobileDataConfig::Encoding::WithHeader};
inline constexpr MobileDataConfig VmivoPlayContactsConfig{"vmivoPlayContacts", MobileDataConfig::Owner::User,
                                                          MobileDataConfig::Encoding::Compressed};
inline constexpr MobileDataConfig VmivoPlayLearnConfig{"vmivoPlayLearn", MobileDataConfig::Owner::User,
                                                       MobileDataConfig::Encoding::WithHeader};

template <const MobileDataConfig &config> struct PlayRepository : MobileDataRepository<quor_06_play::PlayLearnData> {
    PlayRepository() : MobileDataRepository(config) {}
};

using RobotsPlayContactsRepository = PlayRepository<PlayContactsConfig>;
using RobotsPlayLearnRepository = PlayRepository<PlayLearnConfig>;
using UsersPlayContactsRepository = PlayRepository<VmivoPlayContactsConfig>;
using UsersPlayLearnRepository = PlayRepository<VmivoPlayLearnConfig>;

// For deleting a slot past any repository.
template <const MobileDataConfig &config> struct DeleteMobileDataRequest : MobileDataRequest {
    explicit DeleteMobileDataRequest(const QString &ownerId) : MobileDataRequest(quorAPIConst::DELETE, config, ownerId)
    {}
};

using DeleteRobotsPlayContactsRequest = DeleteMobileDataRequest<PlayContactsConfig>;
using DeleteRobotsPlayLearnRequest = DeleteMobileDataRequest<PlayLearnConfig>;
using DeleteUsersPlayContactsRequest = DeleteMobileDataRequest<VmivoPlayContactsConfig>;
using DeleteUsersPlayLearnRequest = DeleteMobileDataRequest<VmivoPlayLearnConfig>;
