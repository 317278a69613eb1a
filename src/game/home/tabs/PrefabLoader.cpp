#include "game/home/tabs/PrefabLoader.h"

#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "engine/ui/ReadyToShow.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/scopes/LifetimeScope.h"

namespace game {

std::optional<std::string_view> GameConst::ResourcesPath::Find(std::string_view name) {
    static constexpr std::pair<std::string_view, std::string_view> paths[] = {
        {"ALBUM_LIST_PREFAB", "Prefabs/ScrollView_Album"},
        {"CHART_LIST_PREFAB", "Prefabs/ScrollView_Chart"},
        {"FAVORITE_LIST_PREFAB", "Prefabs/ScrollView_Favorite"},
        {"SOCIAL_TAB_PREFAB", "Prefabs/Social"},
        {"SPECIAL_SONG_LIST_PREFAB", "Prefabs/ScrollView_SpecialSongs"},
        {"GENRE_PREFAB", "Prefabs/ScrollView_Genre"},
        {"SONGS_CUSTOM_PREFAB", "Prefabs/ScrollView_Songs_Custom"},
        {"ARTIST_PREFAB", "Prefabs/ScrollView_DailyMix"},
        {"ONLINE_TAB_PREFAB", "Scene/UGUI/UGUI_ModeOnline"},
        {"SEARCH_TAB_PREFAB", "Scene/UGUI/UGUI_Search"},
        {"HOME_TAB_PREFAB", "Scene/UGUI/UGUI_Home"},
        {"DISCOVERY_TAB_PREFAB", "Scene/UGUI/UGUI_Discovery_Ver2"},
        {"DISCOVERY_TAB_PREFAB_LEGACY", "Scene/UGUI/UGUI_Discovery"},
        {"BATTLE_MODE_TAB_PREFAB", "Scene/UGUI/UGUI_Battle"},
        {"QUEST_TAB_PREFAB", "Scene/UGUI/UGUI_Quest"},
        {"SHOP_TAB_PREFAB", "Scene/UGUI/UGUI_Shop"},
        {"LEADERBOARD_TAB_PREFAB", "Scene/UGUI/UGUI_Leaderboard"},
        {"PROFILE_TAB_PREFAB", "Scene/UGUI/UGUI_Profile"},
        {"ARTIST_COLLECTION_TAB_PREFAB", "Scene/UGUI/UGUI_Collection"},
        {"WEEKLY_CHALLENGE_PREFAB", "Prefabs/WeeklyChallenge"},
        {"LEVEL_JOURNEY_PREFAB", "Scene/UGUI/UGUI_LevelJourney"},
    };
    for (const auto& [known, path] : paths) {
        if (known == name) return path;
    }
    return std::nullopt;
}

bool PrefabLoader::Load(const Callback& callback) {
    if (loading) {
        AddCallback(callback);
        LogV2::Log("PrefabLoader is loading: " + PrefabPathName);
        return true;
    }
    if (target) {
        if (callback) callback(target.Get());
        return true;
    }
    const bool isOlder =
        PrefabPathName == "DISCOVERY_TAB_PREFAB" && !Singleton::FeatureConfig().DiscoveryV2.IsEnabled();
    const auto path = GameConst::ResourcesPath::Find(isOlder ? "DISCOVERY_TAB_PREFAB_LEGACY" : PrefabPathName);
    if (!path) {
        LogV2::LogWarning("Cannot find field: " + PrefabPathName);
        return false;
    }
    loading = true;
    AddCallback(callback);
    LoadFrom(std::string(*path));
    return true;
}

void PrefabLoader::AddCallback(const Callback& callback) {
    if (!callback) return;
    std::erase(OnEndLoad, callback);
    OnEndLoad.push_back(callback);
}

engine::Task<> PrefabLoader::LoadFrom(std::string path) {
    if (engine::TheAssets().File(path, ".json").empty()) {
        co_await engine::NextFrame();
        LogV2::LogWarning("Load prefab " + PrefabPathName + " error: there is no " + path);
    } else if (const auto panel = co_await engine::TheAssets().LoadLater<engine::Template>(path)) {
        co_await engine::ReadyToShow(panel->Root(), Parent ? Parent : engine::Ref(Owner()));
        engine::Entity* parent = Parent ? Parent.Get() : &Owner();
        const bool injects = _resolver && !panel->Root().Get<LifetimeScope>();
        target = injects ? _resolver->Instantiate(panel->Root(), parent) : engine::Copy(*panel, parent);
        target->SetActive(true);
        Owner().SetActive(true);
    } else {
        AnalyticsHelper::LogAnalyticDic("log_null", {{"info", path}, {"placement", "prefabloader"}});
    }
    loading = false;
    TriggerCallback();
}

void PrefabLoader::TriggerCallback() {
    for (const Callback& callback : std::exchange(OnEndLoad, {})) {
        if (callback) callback(target.Get());
    }
}

}  // namespace game
