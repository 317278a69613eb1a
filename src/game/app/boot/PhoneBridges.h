#pragma once
#include "game/kit/singletons/SceneSingleton.h"

namespace game {

// Starts the social network's kit, where the build has an app id for it.
struct FacebookSDKHelper {
    static engine::Task<> Initialize();
    static void OnHideGame(bool isGameShown);  // the kit's own view covers the game, or no longer does
    static void LogExampleEvent(int levelNumber);
};

// clang-format off
enum class AndroidPermission : int {
    ACCESS_COARSE_LOCATION, ACCESS_FINE_LOCATION, ADD_VOICEMAIL, BODY_SENSORS, CALL_PHONE, CAMERA, GET_ACCOUNTS,
    PROCESS_OUTGOING_CALLS, READ_CALENDAR, READ_CALL_LOG, READ_CONTACTS, READ_EXTERNAL_STORAGE, READ_PHONE_STATE,
    READ_SMS, RECEIVE_MMS, RECEIVE_SMS, RECEIVE_WAP_PUSH, RECORD_AUDIO, SEND_SMS, USE_SIP, WRITE_CALENDAR,
    WRITE_CALL_LOG, WRITE_CONTACTS, WRITE_EXTERNAL_STORAGE,
};
// clang-format on
DESCRIBED_ENUM(AndroidPermission, ACCESS_COARSE_LOCATION, ACCESS_FINE_LOCATION, ADD_VOICEMAIL, BODY_SENSORS, CALL_PHONE,
               CAMERA, GET_ACCOUNTS, PROCESS_OUTGOING_CALLS, READ_CALENDAR, READ_CALL_LOG, READ_CONTACTS,
               READ_EXTERNAL_STORAGE, READ_PHONE_STATE, READ_SMS, RECEIVE_MMS, RECEIVE_SMS, RECEIVE_WAP_PUSH,
               RECORD_AUDIO, SEND_SMS, USE_SIP, WRITE_CALENDAR, WRITE_CALL_LOG, WRITE_CONTACTS, WRITE_EXTERNAL_STORAGE)

// How a request for a permission ended.
enum class ResultCodePermission : int {
    OLDER_SDK = 0,
    PERMISSION_NOT_EXITS = 1,
    PERMISSION_ACTIVE_ALL = 2,
    USER_RESPONSE_YES = 3,
    USER_RESPONSE_NO = 4,
    NEVER_ASK_ACTIVATED = 5,  // refused for good: the phone no longer asks
    OTHER = 6
};
DESCRIBED_ENUM(ResultCodePermission, OLDER_SDK, PERMISSION_NOT_EXITS, PERMISSION_ACTIVE_ALL, USER_RESPONSE_YES,
               USER_RESPONSE_NO, NEVER_ASK_ACTIVATED, OTHER)

// The bridge to the phone's run-time permissions, and to what its store says of where the install came from.
class UniAndroidPermission : public MonoSingleton<UniAndroidPermission> {
public:
    using Permissions = std::vector<AndroidPermission>;
    Permissions permissions{AndroidPermission::WRITE_EXTERNAL_STORAGE};
    bool isCheckedPermission = false;  // the player was asked in this run

    // Whether a song may start without asking: the player is asked once a run at most, whatever the answer.
    bool IsPermitted() const;
    bool HasPermissionUserRequest() const;
    // The callback gets the name of a ResultCodePermission.
    void RequestPremission(const Permissions& wanted, engine::Delegate<void(const std::string&)> callback);
    static std::string GetPermittionStr(const Permissions& list);

    // --- called by the phone
    void RequestPermissionResult(const std::string& result);
    static void ReferrerSourceTracking(const std::string& source);
    static void ReferrerCampaignTracking(const std::string& campaign);
    DESCRIBED(UniAndroidPermission)

private:
    void OnCreated() override;
    engine::Delegate<void(const std::string&)> permitCallBack;
};

// The bridge to the phone's passcode check. The setting "passcode" stands in for the phone: "none", "entered" or
// "cancelled". Unused in the game.
class PasscodeBridge : public MonoSingleton<PasscodeBridge> {
public:
    static constexpr const char* SUCCESS = "success";
    static constexpr const char* PASSCODE_NOT_SET = "Passcode not set";
    static constexpr const char* CANCELED = "Canceled by user";
    engine::Delegate<void(const std::string&)> onEvaluatePolicyFinished;  // with one of the three

    static bool IsTouchIDSetup();
    engine::Task<> EvaluatePolicy();
    DESCRIBED(PasscodeBridge)
};

}  // namespace game
