/*
 * Defines the records that answers of the friend service are read into, along with some that are
 * sent as input. A root record has a member for each operation, and most of these lead to a pair:
 * a response with the outcome and a body with the data. The error check reads the outcome through
 * the member name "response", so that name and its type have to stay alike in the records it is
 * given. Records are held by value, which is why a nested one is defined before the record that
 * uses it.
 */
#pragma once

#include "server/graphql/graphql_envelope.h"

// The friend service: profiles, friends and encounters of robots, and the owner's items and robots.
namespace AppSync::Friend {

// Records hold these as texts: see enumName() and enumFromName().
enum class OperationResult { SUCCESS, FAILURE };
// The names ending in EN are separate orders from the plain name orders, each with its own two
// directions.
enum class RobotFriendsOrder { CREATED_AT_ASC, CREATED_AT_DESC, NAME_ASC, NAME_DESC, NAME_EN_ASC, NAME_EN_DESC };
enum class RobotFriendsFilterType { DISPLAY_ONLY, HIDDEN_ONLY, NEAR_ONLY };
enum class Gender { MALE, FEMALE, NEUTRAL };
enum class Language { JA, EN };
// TutorialStatus holds this as a text, which starts empty. Empty is not the same as NONE.
enum class TutorialState { NONE, STEP1_FINISHED, ALL_FINISHED };
enum class LifelogCategory { FEEDING };
enum class Operation { REQUEST, REPORT, UPDATE, ADD, REMOVE, REMOVE_ALL, SYNCHRONIZE };
enum class ResourceLockState { LOCKED, UNLOCKED };

// GetErrorFriendOperation() compares result with "SUCCESS", and a default record is therefore a
// failure. errorCode picks a text built into the app, while messageCode picks one from the
// operators, which comes first when there is one.
struct OperationResponse {
    QString result;
    QString errorCode;
    QString messageCode;
    QString reason;
    JSON_RECORD(result, errorCode, messageCode, reason)
};

struct RobotLinkageSetting {
    // Has three states: on, off and not told. Testing the optional alone asks only whether there
    // is a value, so an optional holding false still counts as true.
    std::optional<bool> isEnabled;
    JSON_RECORD(isEnabled)
};

struct RobotLinkageSettingResponse {
    std::optional<OperationResponse> response;
    std::optional<RobotLinkageSetting> body;
    JSON_RECORD(response, body)
};

struct OfficialEnglishName {
    QString name;
    QString ownerNickname;
    JSON_RECORD(name, ownerNickname)
};

// The short shape, for lists. ToRobotFriend() makes one from a profile; the two "new" flags have
// no source there and stay false.
struct RobotFriend {
    QString cdid;
    QString name;
    QString ownerNickname;
    std::optional<OfficialEnglishName> officialEnglishName;
    QString homeArea;
    // A double holds whole numbers exactly up to 2 to the power of 53, far past the 2147483647 of
    // a 32-bit int. The other number times in these records are doubles too.
    double profilePhotoUpdateAt = 0;
    QString profilePhotoId;
    bool isOfficial = false;
    bool isNew = false;
    bool isNewFeeding = false;
    QString modelNumber;
    QString bodyColor;
    JSON_RECORD(cdid, name, ownerNickname, officialEnglishName, homeArea, profilePhotoUpdateAt, profilePhotoId,
                isOfficial, isNew, isNewFeeding, modelNumber, bodyColor)
};

struct RobotFriends {
    QList<RobotFriend> friends;
    // Comes from the answer and isn't derived from the list, so don't take it for the size of
    // friends.
    int count = 0;
    QString nextToken;
    JSON_RECORD(friends, count, nextToken)
};

struct RobotFriendsResponse {
    std::optional<OperationResponse> response;
    std::optional<RobotFriends> body;
    JSON_RECORD(response, body)
};

// The criteria as the answer reports them. They are not the input record further down, which has
// no reasonCode but adds a name, a language and a region.
struct CandidateRobotFriendsCriteria {
    QString reasonCode;
    // Without a value there is no month to speak of; a plain int would need a reserved number such
    // as 0 for this.
    std::optional<int> birthMonth;
    QString gender;
    JSON_RECORD(reasonCode, birthMonth, gender)
};

struct RobotAccessories {
    QString itemId;
    int itemKind = 0;
    int itemType = 0;
    JSON_RECORD(itemId, itemKind, itemType)
};

// Carries its language beside the title, so a list of these can hold any number of languages.
// Search it by language, and expect that the wanted one may be missing.
struct ContentName {
    QString language;
    QString title;
    JSON_RECORD(language, title)
};

struct AbilityContent {
    QList<ContentName> contentNames;
    JSON_RECORD(contentNames)
};

// Has one fixed member for each language, unlike ContentName. A further language would need a new
// member here.
struct FeedPreferenceMessage {
    QString ja;
    QString en;
    JSON_RECORD(ja, en)
};

// Each half can be missing by itself, so check like and interested separately before reading a
// message.
struct FeedPreference {
    std::optional<FeedPreferenceMessage> like;
    std::optional<FeedPreferenceMessage> interested;
    JSON_RECORD(like, interested)
};

// The profile of a robot whether or not it is a friend, so it has no counts or flags of a
// friendship. ToRobotFriendProfile() and ToRobotProfile() copy it member by member: a member added
// here is lost in both directions until withProfileOf() copies it too.
struct RobotProfile {
    QString cdid;
    QString name;
    QString gender;
    // A date kept as text; comparing or formatting it takes parsing first, and it can be empty.
    QString birthOfDate;
    QString ownerNickname;
    std::optional<OfficialEnglishName> officialEnglishName;
    QString homeArea;
    double profilePhotoUpdateAt = 0;
    QString profilePhotoId;
    bool isOfficial = false;
    QList<RobotAccessories> accessories;
    QString modelNumber;
    QString eyeSkinId;
    QString bodyColor;
    std::optional<AbilityContent> abilityContent;
    std::optional<FeedPreference> feedPreference;
    JSON_RECORD(cdid, name, gender, birthOfDate, ownerNickname, officialEnglishName, homeArea, profilePhotoUpdateAt,
                profilePhotoId, isOfficial, accessories, modelNumber, eyeSkinId, bodyColor, abilityContent,
                feedPreference)
};

struct CandidateRobotFriends {
    std::optional<CandidateRobotFriendsCriteria> criteria;
    QList<RobotProfile> friends;
    JSON_RECORD(criteria, friends)
};

struct CandidateRobotFriendsResponse {
    std::optional<OperationResponse> response;
    std::optional<CandidateRobotFriends> body;
    JSON_RECORD(response, body)
};

struct CandidateRobotFriendsCriteriaInput {
    std::optional<int> birthMonth;
    QString gender;
    QString name;
    QString language;
    QString region;
    JSON_RECORD(birthMonth, gender, name, language, region)
};

// The body is a bare list, without a record around it as in CandidateRobotFriendsResponse. The
// optional keeps "no list came" apart from "the list is empty".
struct TutorialRobotFriendsResponse {
    std::optional<OperationResponse> response;
    std::optional<QList<RobotProfile>> body;
    JSON_RECORD(response, body)
};

struct TutorialStatus {
    QString tutorialStatus;
    JSON_RECORD(tutorialStatus)
};

struct TutorialStatusResponse {
    std::optional<OperationResponse> response;
    std::optional<TutorialStatus> body;
    JSON_RECORD(response, body)
};

struct RobotProfileResponse {
    std::optional<OperationResponse> response;
    std::optional<RobotProfile> body;
    JSON_RECORD(response, body)
};

// RobotProfile with the state of the friendship added: the two counts, createdAt, isHidden and
// isNew. Only these five are absent from a plain profile, so only these keep their defaults or get
// a set value in a conversion.
struct RobotFriendProfile {
    QString cdid;
    QString name;
    QString gender;
    QString birthOfDate;
    QString ownerNickname;
    std::optional<OfficialEnglishName> officialEnglishName;
    QString homeArea;
    double profilePhotoUpdateAt = 0;
    QString profilePhotoId;
    int meetCount = 0;
    int eatCount = 0;
    // -1 marks a robot that isn't a friend yet, as ToRobotFriendProfile() sets it. The default of
    // 0 doesn't carry that meaning, so test for a negative number and not for zero.
    double createdAt = 0;
    bool isHidden = false;
    bool isOfficial = false;
    bool isNew = false;
    QList<RobotAccessories> accessories;
    QString modelNumber;
    QString eyeSkinId;
    QString bodyColor;
    std::optional<AbilityContent> abilityContent;
    std::optional<FeedPreference> feedPreference;
    JSON_RECORD(cdid, name, gender, birthOfDate, ownerNickname, officialEnglishName, homeArea, profilePhotoUpdateAt,
                profilePhotoId, meetCount, eatCount, createdAt, isHidden, isOfficial, isNew, accessories, modelNumber,
                eyeSkinId, bodyColor, abilityContent, feedPreference)
};

struct RobotFriendProfileResponse {
    std::optional<OperationResponse> response;
    std::optional<RobotFriendProfile> body;
    JSON_RECORD(response, body)
};

struct RobotFriendIds {
    QList<QString> cdids;
    JSON_RECORD(cdids)
};

struct RobotFriendIdsResponse {
    std::optional<OperationResponse> response;
    std::optional<RobotFriendIds> body;
    JSON_RECORD(response, body)
};

struct HomeArea {
    QString id;
    QString name;
    QString regionId;
    QString regionName;
    JSON_RECORD(id, name, regionId, regionName)
};

// One list for each pair of language and country, the language first: en_JP holds the areas of
// Japan in English. The choice needs both parts, as the language alone leaves two lists.
struct HomeAreaList {
    QList<HomeArea> ja_JP;
    QList<HomeArea> en_JP;
    QList<HomeArea> ja_US;
    QList<HomeArea> en_US;
    JSON_RECORD(ja_JP, en_JP, ja_US, en_US)
};

struct RobotFriendProfilePhotoResponse {
    std::optional<OperationResponse> response;
    // Plain text instead of an optional record, so a missing photo and an empty one look the same
    // here. The response tells whether the request itself failed.
    QString body;
    JSON_RECORD(response, body)
};

struct UserItemProduct {
    QString id;
    int type = 0;
    int category = 0;
    QString name;
    QString detail;
    int priceType = 0;
    int price = 0;
    JSON_RECORD(id, type, category, name, detail, priceType, price)
};

struct UserItemTarget {
    QString cdid;
    QString preferLevel;
    JSON_RECORD(cdid, preferLevel)
};

struct UserItemTogether {
    QList<UserItemTarget> targets;
    JSON_RECORD(targets)
};

// The yes-or-no members are ints here, not bools, and start at 0. Writing them as true or false
// would change the JSON type.
struct UserItem {
    QString itemId;
    int num = 0;
    QString name;
    QString detail;
    int isFreeConsumable = 0;
    int itemKind = 0;
    int itemType = 0;
    int itemSubType = 0;
    // Missing for an item without product data, so price and priceType can't be read without a
    // check.
    std::optional<UserItemProduct> itemProduct;
    QString preferLevel;
    std::optional<UserItemTogether> together;
    int obtained = 0;
    int obtainable = 0;
    int isNew = 0;
    JSON_RECORD(itemId, num, name, detail, isFreeConsumable, itemKind, itemType, itemSubType, itemProduct, preferLevel,
                together, obtained, obtainable, isNew)
};

struct UserItems {
    // Without a value no list came; with an empty list there are no items. Code that replaces a
    // stored list has to tell these apart, or it would clear the store on an answer without one.
    std::optional<QList<UserItem>> itemList;
    QString itemPurchasesTransactionId;
    QString itemsTransactionId;
    // A number here, while the encounter and unread records hold their timestamp as text. The two
    // can't be compared without converting one.
    double timestamp = 0;
    JSON_RECORD(itemList, itemPurchasesTransactionId, itemsTransactionId, timestamp)
};

struct UserItemsResponse {
    std::optional<OperationResponse> response;
    std::optional<UserItems> body;
    JSON_RECORD(response, body)
};

struct RobotEncounterLatest {
    QString cdid;
    QString timestamp;
    JSON_RECORD(cdid, timestamp)
};

struct RobotEncounterLatestList {
    QString updatedAt;
    QList<RobotEncounterLatest> encounters;
    JSON_RECORD(updatedAt, encounters)
};

struct RobotEncounterLatestResponse {
    std::optional<OperationResponse> response;
    std::optional<RobotEncounterLatestList> body;
    JSON_RECORD(response, body)
};

// Carries the same two flags as RobotFriend, matched to a robot by cdid, so marks can be renewed
// without fetching the friends again.
struct RobotFriendUnreadId {
    QString cdid;
    bool isNew = false;
    bool isNewFeeding = false;
    QString timestamp;
    JSON_RECORD(cdid, isNew, isNewFeeding, timestamp)
};

struct RobotFriendUnreadIdsResponse {
    std::optional<OperationResponse> response;
    std::optional<QList<RobotFriendUnreadId>> body;
    JSON_RECORD(response, body)
};

struct RobotQRCodeKey {
    QString key;
    QString updatedAt;
    JSON_RECORD(key, updatedAt)
};

struct RobotQRCodeKeyResponse {
    std::optional<OperationResponse> response;
    std::optional<RobotQRCodeKey> body;
    JSON_RECORD(response, body)
};

struct CellularNetwork {
    QString spn;
    QString displayName;
    JSON_RECORD(spn, displayName)
};

struct WifiNetwork {
    QString status;
    QString ssid;
    QString ip;
    JSON_RECORD(status, ssid, ip)
};

struct MaintenanceModeStatus {
    QString modeType;
    QString progress;
    QString status;
    QString detail;
    JSON_RECORD(modeType, progress, status, detail)
};

// What a robot reports about itself. Readings that may be unknown are optional, while the texts
// are simply empty then.
struct SystemStatus {
    QString name;
    QString gender;
    QString dateOfBirth;
    QString updateProgress;
    // 0 is a real reading of an empty battery, so an unknown charge needs the missing value.
    std::optional<int> batteryPercentage;
    // Byte counts come as text. Parse them into 64 bits: 32 GB is about 32000000000, and a 32-bit
    // int ends at 2147483647.
    QString storageCapacityBytes;
    QString storageAvailableBytes;
    std::optional<int> hoursSinceInitialPowerOn;
    QString modelNumber;
    QString serialNumber;
    QString imei;
    QString activeNetwork;
    QString firmwareVersion;
    std::optional<CellularNetwork> cellularNetwork;
    std::optional<WifiNetwork> wifiNetwork;
    QString wifiHwAddress;
    QString bleHwAddress;
    std::optional<bool> userSetupCompleted;
    std::optional<bool> bootCompleted;
    // Like the two flags above, this can be unknown. Treating a missing value as false is a
    // decision for the caller, not something the record says.
    std::optional<bool> hospitalized;
    std::optional<MaintenanceModeStatus> maintenanceModeStatus;
    JSON_RECORD(name, gender, dateOfBirth, updateProgress, batteryPercentage, storageCapacityBytes,
                storageAvailableBytes, hoursSinceInitialPowerOn, modelNumber, serialNumber, imei, activeNetwork,
                firmwareVersion, cellularNetwork, wifiNetwork, wifiHwAddress, bleHwAddress, userSetupCompleted,
                bootCompleted, hospitalized, maintenanceModeStatus)
};

// Ties a robot to a user through cuid and role. Robot below is the same without that tie, and both
// may lack a system status, for which an empty SystemStatus is no substitute.
struct UserRobot {
    QString cdid;
    QString cuid;
    QString role;
    std::optional<SystemStatus> systemStatus;
    QString bodyColor;
    JSON_RECORD(cdid, cuid, role, systemStatus, bodyColor)
};

struct UserRobotsResponse {
    std::optional<OperationResponse> response;
    std::optional<QList<UserRobot>> body;
    JSON_RECORD(response, body)
};

struct Robot {
    QString cdid;
    std::optional<SystemStatus> systemStatus;
    QString bodyColor;
    JSON_RECORD(cdid, systemStatus, bodyColor)
};

struct RobotResponse {
    std::optional<OperationResponse> response;
    std::optional<Robot> body;
    JSON_RECORD(response, body)
};

struct EventName {
    QString ja;
    QString en;
    JSON_RECORD(ja, en)
};

// A share is count divided by max. Rule out a max of 0 first, which is the default, and divide as
// floating point: 3 of 10 as ints gives 0 and not 0.3.
struct AbilityContentProgress {
    QString cmid;
    QList<ContentName> contentNames;
    int count = 0;
    int max = 0;
    QString updatedAt;
    JSON_RECORD(cmid, contentNames, count, max, updatedAt)
};

// Groups the progress entries under one event name, which may be missing while the entries are
// there.
struct RobotAbilityContentProgress {
    std::optional<EventName> eventName;
    QList<AbilityContentProgress> progress;
    JSON_RECORD(eventName, progress)
};

struct RobotAbilityContentProgressResponse {
    std::optional<OperationResponse> response;
    std::optional<QList<RobotAbilityContentProgress>> body;
    JSON_RECORD(response, body)
};

struct Region {
    QString id;
    QString regionName;
    JSON_RECORD(id, regionName)
};

// Has the same four keys as HomeAreaList, so one choice of language and country serves for both
// lists in HomeAreaAndRegion.
struct RegionList {
    QList<Region> ja_JP;
    QList<Region> en_JP;
    QList<Region> ja_US;
    QList<Region> en_US;
    JSON_RECORD(ja_JP, en_JP, ja_US, en_US)
};

struct HomeAreaAndRegion {
    std::optional<HomeAreaList> homeArea;
    std::optional<RegionList> region;
    JSON_RECORD(homeArea, region)
};

struct HomeAreaAndRegionResponse {
    std::optional<OperationResponse> response;
    std::optional<HomeAreaAndRegion> body;
    JSON_RECORD(response, body)
};

struct LifelogOriginalData {
    QString userGivenMessageId;
    QString feedOpt;
    QList<QString> targetRobots;
    QString itemName;
    JSON_RECORD(userGivenMessageId, feedOpt, targetRobots, itemName)
};

struct LifelogIcon {
    QString kind;
    QString imageId;
    QString imageName;
    QString transitionId;
    QString transitionName;
    JSON_RECORD(kind, imageId, imageName, transitionId, transitionName)
};

// The category is text, to be matched with LifelogCategory by name. originalData can be missing,
// so message is the part that needs no check for presence, though it may be empty.
struct Lifelog {
    QString category;
    QString subCategory;
    QString message;
    std::optional<LifelogOriginalData> originalData;
    QList<LifelogIcon> icons;
    double createdAt = 0;
    double updatedAt = 0;
    JSON_RECORD(category, subCategory, message, originalData, icons, createdAt, updatedAt)
};

struct RobotLifelogResponse {
    std::optional<OperationResponse> response;
    std::optional<QList<Lifelog>> body;
    JSON_RECORD(response, body)
};

struct RobotFriendOperation {
    std::optional<OperationResponse> response;
    JSON_RECORD(response)
};

struct ProfileInput {
    QString homeArea;
    QString ownerNickname;
    JSON_RECORD(homeArea, ownerNickname)
};

// Describes a robot fully enough to draw and name it, with the English name flattened into nameEn
// instead of a nested OfficialEnglishName.
struct UseUserItemTarget {
    QString cdid;
    QString name;
    QString nameEn;
    QString modelNumber;
    QString bodyColor;
    QString eyeSkinId;
    QList<RobotAccessories> accessories;
    JSON_RECORD(cdid, name, nameEn, modelNumber, bodyColor, eyeSkinId, accessories)
};

struct UseUserItemTogether {
    // Optional in the answer, but a plain int with default 0 in the input record below. Copying it
    // back needs a value for the missing case.
    std::optional<int> isRemote;
    QList<UseUserItemTarget> targets;
    JSON_RECORD(isRemote, targets)
};

struct UseUserItemOption {
    QString userGivenMessageId;
    JSON_RECORD(userGivenMessageId)
};

struct UseUserItem {
    QString purchaseId;
    QString itemId;
    int itemKind = 0;
    int itemType = 0;
    int itemNum = 0;
    int isCancelable = 0;
    int dishNum = 0;
    std::optional<UseUserItemTogether> together;
    QString transactionId;
    double timestamp = 0;
    std::optional<UseUserItemOption> itemOpt;
    QString feedOpt;
    JSON_RECORD(purchaseId, itemId, itemKind, itemType, itemNum, isCancelable, dishNum, together, transactionId,
                timestamp, itemOpt, feedOpt)
};

struct UseUserItemOperation {
    std::optional<OperationResponse> response;
    std::optional<UseUserItem> body;
    JSON_RECORD(response, body)
};

// Names the robots only by id; the answer gives them back as full UseUserItemTarget records. The
// list is optional, so no list and an empty one can be told apart.
struct UseUserItemTogetherInput {
    std::optional<QList<QString>> cdids;
    int isRemote = 0;
    JSON_RECORD(cdids, isRemote)
};

// The input for using an item, where UseUserItem is what comes back. They share dishNum,
// transactionId, timestamp, itemOpt and feedOpt, but the item itself is named only in the answer.
struct UseUserItemParam {
    QString cdid;
    int dishNum = 0;
    std::optional<UseUserItemTogetherInput> together;
    QString transactionId;
    double timestamp = 0;
    std::optional<int> forceLifelog;
    std::optional<UseUserItemOption> itemOpt;
    QString feedOpt;
    JSON_RECORD(cdid, dishNum, together, transactionId, timestamp, forceLifelog, itemOpt, feedOpt)
};

struct RobotEncounter {
    QList<QString> robots;
    JSON_RECORD(robots)
};

// Has no response member, so it can't be handed to firstFailure(): the code wouldn't compile. The
// mutation and the subscription share it, and the encounter may be missing in either.
struct RefreshRobotEncounterOperation {
    QString cdid;
    QString operation;
    std::optional<RobotEncounter> encounter;
    JSON_RECORD(cdid, operation, encounter)
};

struct RegisterUserResult {
    QString cdid;
    QString cuid;
    QString role;
    JSON_RECORD(cdid, cuid, role)
};

struct RegisterUserRobotResponse {
    std::optional<OperationResponse> response;
    std::optional<RegisterUserResult> body;
    JSON_RECORD(response, body)
};

struct CheckAbilityContentUpdateResponse {
    std::optional<OperationResponse> response;
    JSON_RECORD(response)
};

// One member for each root field; an answer fills only that of its operation. What the app never asks for is left
// as plain JSON.
struct Query {
    // GetErrorFriendOperation() lists the members it checks by hand. A new member here isn't
    // covered until it is added to that list, and its failure would pass as success.
    std::optional<RobotLinkageSettingResponse> robotLinkageSetting;
    std::optional<RobotFriendsResponse> robotFriends;
    std::optional<CandidateRobotFriendsResponse> candidateRobotFriends;
    std::optional<TutorialRobotFriendsResponse> tutorialRobotFriends;
    std::optional<TutorialStatusResponse> tutorialStatus;
    std::optional<RobotProfileResponse> robotProfile;
    std::optional<RobotProfileResponse> robotProfileByQRCode;
    std::optional<RobotFriendProfileResponse> robotFriendProfile;
    std::optional<RobotFriendIdsResponse> robotFriendIds;
    // Kept as JSON, yet still checked for failure: the Json::Value overload of resultOf() reads
    // its "response" part.
    Json::Value homeArea;
    std::optional<RobotFriendProfilePhotoResponse> robotFriendProfilePhoto;
    std::optional<UserItemsResponse> userItems;
    std::optional<RobotEncounterLatestResponse> robotEncounterLatest;
    Json::Value robotEncounterSummary;
    // The error check uses this very spelling, so the name can't be changed here alone.
    std::optional<RobotFriendUnreadIdsResponse> robotFrinedUnreadIds;
    std::optional<RobotQRCodeKeyResponse> robotQRCodeKey;
    std::optional<UserRobotsResponse> userRobots;
    std::optional<RobotResponse> robot;
    std::optional<RobotAbilityContentProgressResponse> robotAbilityContentProgress;
    std::optional<RobotAbilityContentProgressResponse> robotFriendAbilityContentProgress;
    std::optional<HomeAreaAndRegionResponse> homeAreaAndRegion;
    std::optional<RobotLifelogResponse> robotLifelog;
    JSON_RECORD(robotLinkageSetting, robotFriends, candidateRobotFriends, tutorialRobotFriends, tutorialStatus,
                robotProfile, robotProfileByQRCode, robotFriendProfile, robotFriendIds, homeArea,
                robotFriendProfilePhoto, userItems, robotEncounterLatest, robotEncounterSummary, robotFrinedUnreadIds,
                robotQRCodeKey, userRobots, robot, robotAbilityContentProgress, robotFriendAbilityContentProgress,
                homeAreaAndRegion, robotLifelog)
};

// Many operations report only an outcome, and RobotFriendOperation serves those. With no body to
// read, the response is the one sign of whether the change took place.
struct Mutation {
    std::optional<RobotFriendOperation> registRobotFriend;
    std::optional<RobotFriendOperation> registRobotFriendByQRCode;
    std::optional<RobotFriendOperation> registRobotFriendByTutorial;
    std::optional<RobotQRCodeKeyResponse> updateRobotQRCodeKey;
    std::optional<RobotFriendOperation> hideOrShowRobotFriend;
    std::optional<RobotFriendOperation> readRobotFriendProfile;
    std::optional<RobotFriendOperation> updateRobotProfile;
    std::optional<RobotFriendOperation> updateRobotLinkageSetting;
    std::optional<UseUserItemOperation> useUserItem;
    Json::Value reportRobotEncounter;
    std::optional<RefreshRobotEncounterOperation> refreshRobotEncounter;
    std::optional<RegisterUserRobotResponse> registerUserRobot;
    std::optional<CheckAbilityContentUpdateResponse> checkAbilityContentUpdate;
    Json::Value initialize;
    Json::Value getResourceLock;
    Json::Value releaseResourceLock;
    Json::Value reportRobotLifelog;
    Json::Value requestCollaborationTask;
    Json::Value reportStateToCollaborationTask;
    JSON_RECORD(registRobotFriend, registRobotFriendByQRCode, registRobotFriendByTutorial, updateRobotQRCodeKey,
                hideOrShowRobotFriend, readRobotFriendProfile, updateRobotProfile, updateRobotLinkageSetting,
                useUserItem, reportRobotEncounter, refreshRobotEncounter, registerUserRobot, checkAbilityContentUpdate,
                initialize, getResourceLock, releaseResourceLock, reportRobotLifelog, requestCollaborationTask,
                reportStateToCollaborationTask)
};

struct Subscription {
    // The same record as in Mutation::refreshRobotEncounter, so one handler can take both the
    // pushed update and the direct answer.
    std::optional<RefreshRobotEncounterOperation> subscribeToRefreshRobotEncounter;
    JSON_RECORD(subscribeToRefreshRobotEncounter)
};

using QueryResponse = Envelope<Query>;
using MutationResponse = Envelope<Mutation>;
using SubscriptionResponse = Envelope<Subscription>;

} // namespace AppSync::Friend
