#pragma once
#include "engine/base/DateTime.h"
#include "game/kit/singletons/SingletonOf.h"

namespace game {

enum class DAILYQUEST_PARAM : int;  // game/config/tables/RewardTables.h
struct ConfigDailyQuestItem;

enum class DailyQuestStatus : int { Running = 0, Finished = 1, Claimed = 2, Lock = 3 };
DESCRIBED_ENUM(DailyQuestStatus, Running, Finished, Claimed, Lock)

// One quest of the day.
struct QuestElementModel {
    int id = 0;  // of its row in the table
    int value = 0;
    DailyQuestStatus status = DailyQuestStatus::Running;
    int level = 0;
    std::string data = {};  // song ids, joined by commas, that its play button leaves out

    std::shared_ptr<ConfigDailyQuestItem> Config() const;  // null when the table no longer has it
    bool SetValueData(int reported);                       // whether that changed anything
    bool IsDone() const { return status == DailyQuestStatus::Finished || status == DailyQuestStatus::Claimed; }
    DESCRIBED(QuestElementModel, id, value, status, level, data)
};

// The quests of one day. Those of a level open when all of the level before are done.
struct DailyQuestModel {
    std::string day_of_week;
    std::int64_t time_start = 0;  // ticks of the local time
    DailyQuestStatus status = DailyQuestStatus::Running;
    std::vector<QuestElementModel> quest_data;
    int currentLevelQuest = 0;

    static std::string GetDayGroupByDateTime(engine::DateTime date);
    static std::string GetDayGroupByIndex(int dayCount);  // 0 is Monday
    void ReloadStatus();
    bool IsCompletedCurrentLevel() const;
    bool IsBegun() const;  // something was counted
    bool IsClaimedAllQuest() const;
    bool SetValueData(DAILYQUEST_PARAM param, int value);  // for every running quest that counts it
    QuestElementModel* Find(int id);
    DESCRIBED(DailyQuestModel, day_of_week, time_start, status, quest_data, currentLevelQuest)
};

struct ReportQuestModel {
    DAILYQUEST_PARAM param;
    int value;
};

// The option data of the test AB_DAILY_QUEST_SONG.
struct AB_DailyQuestOption {
    std::string quest_url;
    int dailyquest_session = 0;
    std::vector<int> dailyquest_timeeachsession;
    DESCRIBED(AB_DailyQuestOption, quest_url, dailyquest_session, dailyquest_timeeachsession)
};

// Keeps the day's quests, in the file "QuestService". Pointers that it answers hold until the next call.
class DailyQuestService : public SingletonOf<DailyQuestService> {
public:
    static constexpr const char *SAVE_FILE_NAME = "QuestService", *DAY_COUNT_KEY = "quest_day_count";

    void Init() { isInit_ = true; }  // until then there are no quests

    DailyQuestModel* GetDailyQuest();      // today's: read, renewed and saved as needed
    QuestElementModel* GetCurrentQuest();  // the first that runs; the last one when all are done
    DailyQuestStatus GetQuestStatus();
    // The current quest takes the first report that names what it counts. A play finishes one quest, unless forced.
    void ReportDailyQuest(const std::vector<ReportQuestModel>& reports, bool force);
    bool OnClaim(int id);  // true once for a finished quest; the caller pays
    int GetRubyReward(int id);
    int GetExpReward(int id);
    void ResetSession() { isNewCompleted = false, reportQuestInOneSession = 0; }
    void SetNewData(DailyQuestModel model);

    static bool IsActiveABTestSong();  // days are counted, in place of following the week
    const AB_DailyQuestOption* GetDailyQuestConfig(bool reload);
    void GMResetDailyQuest();  // advances the current quest
    void NextDayQuestSong();

    bool isNewCompleted = false;  // in this play
    int reportQuestInOneSession = 0;

private:
    static std::string TodaysGroup();
    static DailyQuestModel CreateDailyQuestModel();
    void Load();
    void RefreshDailyQuest();
    void ForceSave() const;

    std::optional<DailyQuestModel> dailyQuest_;
    std::optional<AB_DailyQuestOption> testOption_;
    bool isInit_ = false;
};

}  // namespace game
