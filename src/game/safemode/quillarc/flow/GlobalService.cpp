/*
 * Holds the songs, the chosen song and the player's data in one state for the whole run, reached
 * through static methods. Events fill in the list and the choice, and choosing a song also opens
 * the gameplay scene. Changes to the player's data stay in memory until SaveUserData writes them.
 */
#include "game/safemode/quillarc/flow/GlobalService.h"

#include "engine/base/Log.h"
#include "engine/base/math/Random.h"
#include "engine/host/App.h"
#include "engine/scene/World.h"
#include "game/app/stack/SSAutoSceneManager.h"
#include "game/safemode/kit/SafeModeSceneManager.h"
#include "game/safemode/quillarc/events/EventManager.h"

namespace game::quillarc {
namespace {

struct State {
    engine::Ref<GlobalService> instance;
    SongInfoRef currentSongInfo;
    SongList listSong;
    // Loaded together with the state, so the data can be read before any GlobalService exists.
    UserData userData = UserDataManager::Load();
};
engine::PerRun<State> state;

}  // namespace

GlobalService* GlobalService::Instance() { return state->instance.Get(); }
SongInfoRef& GlobalService::currentSongInfo() { return state->currentSongInfo; }
const SongList& GlobalService::listSong() { return state->listSong; }
UserData& GlobalService::userData() { return state->userData; }

void GlobalService::OnCreated() {
    // Each newcomer reloads the data, even one that is destroyed below, so changes not yet saved
    // are lost when a scene brings another.
    state->userData = UserDataManager::Load();
    if (auto* stack = GetWorld().FindAny<SSAutoSceneManager>()) engine::Destroy(stack->Owner());
    // The first instance stays and the newcomer removes its own object.
    if (Instance()) return engine::Destroy(Owner());
    state->instance = this;
    // Detached first, so that the object lasts on its own and not as part of a parent.
    Owner().SetParent(nullptr);
    GetWorld().MakePersistent(Owner());
    engine::TheApp().frameRate = 60;
}
void GlobalService::OnEnabled() {
    Listen(EventManager::Subscribe<SongInfoRef>(GameEvent::PlaySong, {this, &GlobalService::SetCurrentSong}));
    Listen(EventManager::Subscribe<SongList>(GameEvent::LoadSongListComplete, {this, &GlobalService::SetSongList}));
}

void GlobalService::SetSongList(const SongList& list) { state->listSong = list; }
void GlobalService::SetCurrentSong(const SongInfoRef& data) {
    // Stored before the scene changes, so the gameplay scene finds its song.
    state->currentSongInfo = data;
    ChangeScene(safemode::SafeModeSceneName::SafeMode_Quillarc_Gameplay);
}
void GlobalService::ChangeScene(safemode::SafeModeSceneName sceneName) {
    safemode::SafeModeSceneManager::LoadScene(sceneName);
}

SongList GlobalService::GetOtherSongs(std::size_t count) {
    // Works on a copy; the shared list keeps its order and its songs.
    SongList others = listSong();
    std::erase(others, currentSongInfo());
    // With five songs, one of them current, a count of 4 or more gives the other four in order,
    // while 3 gives three of them at random.
    if (count >= others.size()) return others;
    engine::TheRandom().Shuffle(others);
    others.resize(count);
    return others;
}

void GlobalService::UpdateDiamond() {
    SetDiamond(Diamond() + 1);
    SaveUserData();
}
void GlobalService::SaveUserData() { UserDataManager::Save(userData()); }

int GlobalService::UserData_GetUpgradeLevel(int itemId) {
    const auto found = std::ranges::find(userData().upgrades, itemId, &UpgradeItemData::itemId);
    // An item that was never upgraded counts as level 0.
    return found == userData().upgrades.end() ? 0 : found->level;
}
void GlobalService::UserData_SetUpgradeLevel(int itemId, int level) {
    const auto known = std::ranges::find(userData().upgrades, itemId, &UpgradeItemData::itemId);
    // Keeps one entry for each item: a known one is changed in place.
    if (known == userData().upgrades.end()) userData().upgrades.push_back({itemId, level});
    else known->level = level;
}

void GlobalService::SaveResult(const ResultData& resultData) {
    // The result is filed under the song's id, so without a song there is nowhere to keep it.
    if (!currentSongInfo()) return engine::LogWarning("a result without a song is not kept");
    engine::Log(currentSongInfo()->id);
    userData().SetResultSong(currentSongInfo()->id, resultData);
    SaveUserData();
}

}  // namespace game::quillarc
