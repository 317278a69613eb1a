#include "game/safemode/kit/SmallGames.h"

#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/host/ScriptCommands.h"
#include "engine/scene/Assets.h"
#include "game/app/boot/GameInitializer.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/safemode/kit/SafeModeSceneManager.h"

namespace game::safemode {
namespace {

struct Entrance {
    std::string_view name;
    SafeModeSpamBypassType type;  // None stands for the selector
};
constexpr Entrance kEntrances[] = {
    {"selector", SafeModeSpamBypassType::None},       {"vellotap", SafeModeSpamBypassType::Vellotap},
    {"merrowin", SafeModeSpamBypassType::Merrowin},   {"tamborel", SafeModeSpamBypassType::Tamborel},
    {"tabbyfray", SafeModeSpamBypassType::Tabbyfray}, {"quillarc", SafeModeSpamBypassType::Quillarc},
    {"brawnlark", SafeModeSpamBypassType::Nibbitt},   {"sablestep", SafeModeSpamBypassType::Sableclash},
};

const Entrance* Find(std::string_view game) {
    const auto* found = std::ranges::find(kEntrances, game, &Entrance::name);
    return found == std::end(kEntrances) ? nullptr : found;
}

std::map<std::string, SmallGames::Play>& Plays() {
    static std::map<std::string, SmallGames::Play> plays;  // complete before main
    return plays;
}

std::multimap<std::string, void (*)()>& Ends() {
    static std::multimap<std::string, void (*)()> ends;  // complete before main
    return ends;
}

struct Wish {
    std::string game, song;
};
engine::PerRun<Wish> wish;  // what the command line asked for, until the game has started

void GameCommand(std::span<const std::string> words) {
    if (words.empty()) throw std::runtime_error("name a game: " + SmallGames::Names());
    const Wish asked{words[0], words.size() > 1 ? words[1] : ""};
    if (GameInitializer::accessGame()) SmallGames::Open(asked.game, asked.song);
    else *wish = asked;
}
AT_LOAD(engine::AddScriptCommand("game", &GameCommand));

}  // namespace

bool SmallGames::AddPlay(std::string game, Play play) { return Plays().emplace(std::move(game), play).second; }
bool SmallGames::WhenLeft(std::string game, void (*end)()) {
    Ends().emplace(std::move(game), end);
    return true;
}
void SmallGames::Leave(const std::string& game) {
    const auto [first, last] = Ends().equal_range(game);
    for (auto at = first; at != last; ++at) at->second();
    engine::TheAssets().ReleaseFolder(game);
}
bool SmallGames::IsKnown(std::string_view game) { return Find(game) != nullptr; }

std::string SmallGames::Names() {
    std::string names;
    for (const Entrance& entrance : kEntrances) names += (names.empty() ? "" : ", ") + std::string(entrance.name);
    return names;
}

void SmallGames::Open(const std::string& game, const std::string& song) {
    const Entrance* entrance = Find(game);
    if (!entrance) throw std::runtime_error("there is no small game " + game + "; there are: " + Names());
    if (!song.empty()) {
        const auto play = Plays().find(game);
        if (play == Plays().end()) throw std::runtime_error(game + " cannot open a song directly");
        return play->second(song);
    }
    if (entrance->type == SafeModeSpamBypassType::None) {
        return SafeModeSceneManager::LoadScene(SafeModeSceneName::SafeMode_GameSelection);
    }
    SafeModeSceneManager::LoadFirstSceneSafeMode(entrance->type);
}

bool SmallGames::OpenAtStart() {
    if (wish->game.empty()) { wish->game = engine::TheSettings().Text("game", engine::ThePreferences().Text("game")); }
    if (const Wish asked = std::exchange(*wish, {}); !asked.game.empty()) {
        Open(asked.game, asked.song);
        return true;
    }
    const auto& safeMode = Singleton::FeatureConfig().SafeModeConfig;
    if (!safeMode.IsEnabled() || safeMode.Config().SpamBypassType.empty()) return false;
    SafeModeSceneManager::LoadScene(SafeModeSceneName::SafeMode_GameSelection);
    return true;
}

}  // namespace game::safemode
