#include "game/config/remote/GameConfigFirebase.h"

#include "engine/base/Log.h"
#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "game/config/abtest/AbtestController.h"
#include "game/songs/zrm/KwdConfig.h"

namespace game {
namespace {

constexpr int kCurrentVersion = 2;

struct Haptic {
    float intensity = 0.4f, sharpness = 0, interval = 0.1f;
    DESCRIBED(Haptic, intensity, sharpness, interval)
};

template <class T>
T ParseRecord(const std::string& text, std::string_view name) {
    T record{};
    const engine::Problems problems = engine::ReadJson(record, text, engine::kReplacingJson, name);
    if (!problems.empty()) engine::LogError(ToText(problems));
    return record;
}

template <class Versions>
auto Current(Versions& versions) {
    const auto found = std::ranges::find(versions, kCurrentVersion, &AbtestVersionModel::dataVersion);
    return found == versions.end() ? nullptr : &*found;
}

}  // namespace

std::string GameConfigFirebase::BuiltInMissions(int list) {
    return list == 1 ? R"([{"mission":1,"values":[5]},{"mission":2,"values":[10]},{"mission":4,"values":[5]},)"
                       R"({"mission":9,"values":[3]},{"mission":12,"values":[3]},{"mission":16,"values":[2]}])"
                     : R"([{"mission":3,"values":[2,3,4,5]},{"mission":6,"values":[1]},{"mission":7,"values":[1]},)"
                       R"({"mission":8,"values":[5]},{"mission":11,"values":[1000,1500,2000]},)"
                       R"({"mission":13,"values":[50,100]},{"mission":14,"values":[1]}])";
}
std::string GameConfigFirebase::BuiltInRewards() {
    return R"([{"rewards":[4],"values":[3],"percent":225},{"rewards":[3],"values":[3],"percent":225},)"
           R"({"rewards":[4,3],"values":[1,2],"percent":225},{"rewards":[3,4],"values":[1,2],"percent":225},)"
           R"({"rewards":[9],"values":[1],"percent":5},{"rewards":[8],"values":[1],"percent":5}])";
}
Halloweenconfig GameConfigFirebase::ChristmasPack() {
    return {.Data = {{"Diamond", 600}, {"Coin", 20000}, {"Gacha_Key", 15}, {"Unlock_SongPack", 10}}};
}

std::vector<std::string> GameConfigFirebase::GetLogV2Config() const {
    std::vector<std::string> tags = engine::Split(logV2Config, ",");
    for (std::string& tag : tags) tag = engine::Trim(tag);
    for (const char* always : {"dev", "event_analytics", "log_config"}) {
        if (std::ranges::find(tags, always) == tags.end()) tags.emplace_back(always);
    }
    return tags;
}

const std::vector<TutorialSongList>& GameConfigFirebase::TutSongList() const {
    if (!tutorialSongs_) {
        tutorialSongs_ = tutorialSongList.empty()
                             ? std::vector<TutorialSongList>()
                             : ParseRecord<std::vector<TutorialSongList>>(tutorialSongList, "tutorialSongList");
    }
    return *tutorialSongs_;
}

const NewGameplayConfig& GameConfigFirebase::MusicalizationConfig() const {
    if (!musicalization_) {
        constexpr const char* kTest = "AB_MUSICALIZATION2";
        const AbtestController& tests = AbtestController::Instance();
        const std::string text = tests.GetOptionAb(kTest) >= 0 ? tests.GetDataOptionAb(kTest) : newGameplayConfig;
        musicalization_ =
            text.empty() ? NewGameplayConfig() : ParseRecord<NewGameplayConfig>(text, "newGameplayConfig");
    }
    return *musicalization_;
}

bool GameConfigFirebase::ShowSongRewardInBattleResult() const {
    const int developers = engine::ThePreferences().Int("GM_ShowSongRewardInBattleResult", -1);
    return developers == 0 || developers == 1 ? developers == 1 : showSongRewardInBattleResult;
}

std::vector<AbTestModel>& GameConfigFirebase::GetListAllAbtest() {
    AbtestVersionModel* version = Current(listAllAbtest_2019Jan2);
    std::vector<AbTestModel>& tests = version ? version->data : tests_;
    if (!std::exchange(testsGathered_, true) && !listAllAbtest_2019Jan2.empty()) {
        if (const AbtestVersionModel* more = Current(listAllAbtest)) {
            // A configuration that was stored has them there already.
            for (const AbTestModel& test : more->data) {
                if (std::ranges::find(tests, test.abName, &AbTestModel::abName) == tests.end()) tests.push_back(test);
            }
        }
    }
    return tests;
}
std::vector<AbTestModel> GameConfigFirebase::GetListAllABTestRun() const {
    std::vector<AbTestModel> fixed;
    if (const AbtestVersionModel* version = Current(listAllAbtest_2019Jan2)) {
        std::ranges::copy_if(version->data, std::back_inserter(fixed),
                             [](const AbTestModel& test) { return test.state == "FOCUS" && test.focusOp != -1; });
    }
    return fixed;
}

std::array<float, 3> GameConfigFirebase::GetLongNoteHapticSetting() const {
    const Haptic haptic = longNoteHaptic.empty() ? Haptic() : ParseRecord<Haptic>(longNoteHaptic, "longNoteHaptic");
    return {haptic.intensity, haptic.sharpness, haptic.interval};
}

int GameConfigFirebase::RevivePackageVariant() const {
    if (!revive_package) return 0;
    return revive_package->type == "song_fail" ? 1 : revive_package->type == "song_ap" ? 2 : 0;
}

const Section<Layout2020Config>& GameConfigFirebase::DiscoveryLayout() const {
    return layout_kwd && game::KwdConfig::GetCurrentConfig().enable ? layout_kwd : layout2020;
}

ReviveUI GameConfigFirebase::abReviveUI() const {
    if (!revive_ui) return {};
    return {engine::SameInAnyCase(revive_ui->color, "green"), revive_ui->overlay, revive_ui->tap_hint,
            revive_ui->new_ui};
}

}  // namespace game
