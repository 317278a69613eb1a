#pragma once
#include "engine/time/Task.h"

namespace game {

struct CloudLoginResult;
struct PlayerDataModel;

// Keeps a copy of the profile, and of the saves that go with it, on the game's backend: the login, the conflict between
// two copies, and the uploads. It is a part of GlobalService.
class ProfileSync {
public:
    using Reply = std::function<void(const CloudLoginResult* reply)>;  // null: none, or none that can be read
    using Report = std::function<void(bool success)>;
    using Profile = std::shared_ptr<PlayerDataModel>;

    // --- the login. The account is linked in the profile before.
    // All of it: loading view, time-out, reply and conflict popup. `report` is told at most once, and not at all when
    // the conflict popup is closed without a choice. After a success the caller opens the gate with ReadyForSync.
    // A quiet one shows nothing but the question, and that only when home is calm.
    void LoginAndSync(const std::string& accountType, const std::string& accountId, Report report,
                      bool isQuiet = false);
    void LoginParseWithFacebook(Reply callback);                          // only the call
    static bool HoldsMore(PlayerDataModel& copy, PlayerDataModel& than);  // of what a player never loses or spends
    static bool isDataSame(PlayerDataModel& local, PlayerDataModel& server);
    void ProgressConflictData(Profile dataServer, PlayerDataModel& datalocal, bool isUsingServer,
                              const Report& callback);
    static void ProcessNewUser();
    static void AddOldUserForDoubleExp();
    static void LoadingScreen(bool isActive);
    static void ShowPopupLoginParseFail(const std::string& message);

    // Whether somebody who is signed in has yet to log in: there was no network, or another phone uses the account,
    // too.
    bool IsLoginDue() const { return !isReadySync_ && !isCopyForeign_ && !isLoginUnderWay_; }

    // --- uploads
    // Opens the gate for the run, unless the backend's copy turned out to be another account's.
    void ReadyForSync(bool /*force*/) { isReadySync_ = !isCopyForeign_; }
    bool IsSyncParseDataOK() const { return isReadySync_; }
    void SyncLocalData();    // something has changed: uploads soon, when the gate is open
    void SyncBeforePause();  // at once, if anything is due
    void UploadDataToParse();
    static void SyncNewDataToServer(Reply callback);

private:
    void ApplyLoginReply(const CloudLoginResult* reply, const std::string& accountType, const std::string& accountId,
                         const Report& report, bool isQuiet);
    engine::Task<> AskWhichToKeep(Profile dataServer, Report report, bool isQuiet);
    engine::Task<> UploadSoon();
    void ApplyUploadReply(const CloudLoginResult* reply);
    void CloseGate();

    bool isReadySync_ = false;
    bool isCopyForeign_ = false;  // or the player has yet to choose: an upload would overwrite it
    bool isLoginUnderWay_ = false, isUploadDue_ = false;
    int login_ = 0;  // numbers the logins, so that a late reply is ignored
};

}  // namespace game
