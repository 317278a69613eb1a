#include "game/rewards/DailyQuestService.h"

#include "engine/base/json/Json.h"
#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "game/assets/files/GenericSaveLoad.h"
#include "game/config/ConfigManager.h"
#include "game/config/abtest/AbtestController.h"
#include "game/config/app/GameConfigModel.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/config/tables/RewardTables.h"
#include "game/kit/KeptDate.h"
#include "game/player/records/AccountSaves.h"

namespace game {
namespace {

using enum DailyQuestStatus;

constexpr const char* kTest = "AB_DAILY_QUEST_SONG";
constexpr const char* kDays[] = {"MONDAY", "TUESDAY", "WEDNESDAY", "THURSDAY", "FRIDAY", "SATURDAY", "SUNDAY"};

bool Counts(const QuestElementModel& quest, DAILYQUEST_PARAM param) {
    const auto item = quest.Config();
    return item && engine::ToUpper(item->paramEffect) == engine::KeyToText(param);
}

void CountAnotherDay() {
    constexpr const char* kCount = DailyQuestService::DAY_COUNT_KEY;
    engine::ThePreferences().SetInt(kCount, engine::ThePreferences().Int(kCount) + 1);
    engine::ThePreferences().Save();
}

}  // namespace

// ---------------------------------------------------------------- the day's state

std::shared_ptr<ConfigDailyQuestItem> QuestElementModel::Config() const {
    const auto& table = ConfigManager::Instance().configDailyQuest;
    return table ? table->GetQuestItemById(id) : nullptr;
}

bool QuestElementModel::SetValueData(int reported) {
    const auto item = Config();
    if (status != Running || !item) return false;
    const int before = value;
    if (item->GetTypeParam() == TYPEPARAM::ADD) value += reported;
    else if (item->GetTypeParam() == TYPEPARAM::COMPARE) value = std::max(value, reported);
    else if (reported >= item->paramValue) value = reported;  // all at once, or not at all
    if (value < item->paramValue) return value != before;
    status = Finished;
    return DailyQuestService::Instance().isNewCompleted = true;
}

std::string DailyQuestModel::GetDayGroupByIndex(int dayCount) { return kDays[std::max(dayCount % 7, 0)]; }
std::string DailyQuestModel::GetDayGroupByDateTime(engine::DateTime date) { return kDays[(date.DayOfWeek() + 6) % 7]; }

bool DailyQuestModel::IsCompletedCurrentLevel() const {
    return std::ranges::none_of(quest_data,
                                [&](const auto& q) { return q.level == currentLevelQuest && q.status == Running; });
}

bool DailyQuestModel::IsBegun() const {
    return std::ranges::any_of(quest_data, [](const auto& quest) { return quest.value != 0 || quest.IsDone(); });
}

bool DailyQuestModel::IsClaimedAllQuest() const {
    return std::ranges::all_of(quest_data, [](const auto& quest) { return quest.status == Claimed; });
}

void DailyQuestModel::ReloadStatus() {
    if (status != Running) return;
    if (IsCompletedCurrentLevel()) {
        ++currentLevelQuest;
        for (QuestElementModel& quest : quest_data) {
            if (quest.level == currentLevelQuest) quest.status = Running;
        }
    }
    if (std::ranges::all_of(quest_data, &QuestElementModel::IsDone)) status = Finished;
}

bool DailyQuestModel::SetValueData(DAILYQUEST_PARAM param, int value) {
    bool isChanged = false;
    for (QuestElementModel& quest : quest_data) {
        if (status != Running || !Counts(quest, param) || !quest.SetValueData(value)) continue;
        ReloadStatus();
        isChanged = true;
    }
    return isChanged;
}

QuestElementModel* DailyQuestModel::Find(int id) {
    const auto found = std::ranges::find(quest_data, id, &QuestElementModel::id);
    return found == quest_data.end() ? nullptr : &*found;
}

// ---------------------------------------------------------------- loading and renewing

bool DailyQuestService::IsActiveABTestSong() {
    return AbtestController::Instance().GetOptionAb(kTest) >= 0 ||
           ConfigManager::Instance().GameConfigsFrb().globalConfig.enable_questsongs;
}

const AB_DailyQuestOption* DailyQuestService::GetDailyQuestConfig(bool reload) {
    if (reload || !testOption_) {
        const std::string data = AbtestController::Instance().GetDataOptionAb(kTest);
        if (data.empty()) return nullptr;
        if (AB_DailyQuestOption read; engine::ReadJson(read, data).empty()) testOption_ = std::move(read);
    }
    return testOption_ ? &*testOption_ : nullptr;
}

std::string DailyQuestService::TodaysGroup() {
    return IsActiveABTestSong() ? DailyQuestModel::GetDayGroupByIndex(engine::ThePreferences().Int(DAY_COUNT_KEY))
                                : DailyQuestModel::GetDayGroupByDateTime(engine::DateTime::Now());
}

DailyQuestModel DailyQuestService::CreateDailyQuestModel() {
    DailyQuestModel model;
    model.day_of_week = TodaysGroup();
    model.time_start = engine::DateTime::Now().ticks;
    if (const auto& table = ConfigManager::Instance().configDailyQuest) {
        for (const auto& item : table->GetQuestsByDay(model.day_of_week)) {
            model.quest_data.push_back({item->id, 0, item->levelUnlock > 0 ? Lock : Running, item->levelUnlock});
        }
    }
    return model;
}

void DailyQuestService::Load() {
    if (const auto saved = GenericSaveLoad::LoadSavedObject<DailyQuestModel>(SAVE_FILE_NAME))
        dailyQuest_ = std::move(*saved);
    if (!dailyQuest_) SetNewData(CreateDailyQuestModel());
}

// A clock that was set back renews nothing: those days have paid already. Nor does a switch that changes how days are
// counted, once something was done for today's.
void DailyQuestService::RefreshDailyQuest() {
    if (MendPastDate(dailyQuest_->time_start, engine::DateTime::Now())) {
        dailyQuest_->day_of_week = TodaysGroup();  // its quests are today's
        ForceSave();
    }
    const engine::DateTime today = engine::DateTime::Now().Date(),
                           begun = engine::DateTime{dailyQuest_->time_start}.Date();
    if (today > begun && IsActiveABTestSong()) CountAnotherDay();
    const bool isOther = today == begun && dailyQuest_->day_of_week != TodaysGroup();
    if (today > begun || (isOther && !dailyQuest_->IsBegun())) SetNewData(CreateDailyQuestModel());
}

DailyQuestModel* DailyQuestService::GetDailyQuest() {
    if (!isInit_) return nullptr;
    if (!dailyQuest_) Load();
    RefreshDailyQuest();
    return &*dailyQuest_;
}

void DailyQuestService::SetNewData(DailyQuestModel model) {
    dailyQuest_ = std::move(model);
    ForceSave();
}

void DailyQuestService::ForceSave() const {
    GenericSaveLoad::SaveObjectToFile(*dailyQuest_, SAVE_FILE_NAME);
    AccountSaves::OnChanged();
}

// ---------------------------------------------------------------- playing and claiming

QuestElementModel* DailyQuestService::GetCurrentQuest() {
    DailyQuestModel* day = GetDailyQuest();
    if (!day || day->quest_data.empty()) return nullptr;
    const auto running = std::ranges::find(day->quest_data, Running, &QuestElementModel::status);
    if (running != day->quest_data.end()) return &*running;
    return day->currentLevelQuest >= day->quest_data.back().level ? &day->quest_data.back() : nullptr;
}

DailyQuestStatus DailyQuestService::GetQuestStatus() {
    const DailyQuestModel* day = GetDailyQuest();
    return day ? day->status : Lock;
}

void DailyQuestService::ReportDailyQuest(const std::vector<ReportQuestModel>& reports, bool force) {
    if (reports.empty()) return;
    if (force) reportQuestInOneSession = 0;
    else if (reportQuestInOneSession >= ConfigManager::Instance().GameConfigs().limmitReportQuestInOneSession) return;
    QuestElementModel* quest = GetCurrentQuest();
    if (!quest) return;
    const auto report = std::ranges::find_if(reports, [&](const auto& one) { return Counts(*quest, one.param); });
    if (report == reports.end() || !quest->SetValueData(report->value)) return;
    dailyQuest_->ReloadStatus();
    if (quest->IsDone()) ++reportQuestInOneSession;
    ForceSave();
}

bool DailyQuestService::OnClaim(int id) {
    DailyQuestModel* day = GetDailyQuest();
    QuestElementModel* quest = day ? day->Find(id) : nullptr;
    if (!quest || quest->status != Finished) return false;
    quest->status = Claimed;
    ForceSave();
    return true;
}

int DailyQuestService::GetRubyReward(int id) {
    const QuestElementModel* quest = dailyQuest_ ? dailyQuest_->Find(id) : nullptr;
    return quest && quest->Config() ? quest->Config()->rubyReward : 0;
}

int DailyQuestService::GetExpReward(int id) {
    const QuestElementModel* quest = dailyQuest_ ? dailyQuest_->Find(id) : nullptr;
    return quest && quest->Config() ? quest->Config()->expReward : 0;
}

void DailyQuestService::GMResetDailyQuest() {
    using enum DAILYQUEST_PARAM;
    ReportDailyQuest({{STAR_SONG, 6}, {HIT_PERFECT, 50}, {SCORE, 1001}, {HEADPHONE, 2}, {BATTLE_WIN, 1}}, true);
}

void DailyQuestService::NextDayQuestSong() {
    CountAnotherDay();
    SetNewData(CreateDailyQuestModel());
}

}  // namespace game
