#include "game/kit/actions/ANavigate.h"

#include "engine/base/PerRun.h"
#include "engine/base/text/Text.h"
#include "game/kit/actions/ActionSystem.h"

namespace game {

std::shared_ptr<IHomeNavigator>& IHomeNavigator::Current() {
    static engine::PerRun<std::shared_ptr<IHomeNavigator>> navigator;
    return *navigator;
}

NavigateData ANavigate::Way() const {
    NavigateData way;
    way.paths = engine::Split(data_.path, "/");
    for (const auto& [name, tab] : {std::pair("HOME", MergeSceneType::HOME),
                                    {"QUEST", MergeSceneType::QUEST},
                                    {"DISCOVERY", MergeSceneType::DISCOVERY}}) {
        if (way.paths[0] == name) way.mergeScene = tab;
    }
    way.paths.erase(way.paths.begin());
    return way;
}

void ANavigate::Execute(ActionCallback onSuccess, ActionCallback onFail) {
    NavigateData way = Way();
    IHomeNavigator* home = IHomeNavigator::Current().get();
    if (way.mergeScene == MergeSceneType::NONE || !home) {
        ActionSystemLogs::Log(home ? "invalid param " : "null MUI3 ");
        return onFail();
    }
    way.onSuccess = std::move(onSuccess);
    way.onFail = std::move(onFail);
    home->Navigate(std::move(way));
}

std::string ANavigate::Description() {
    const NavigateData way = Way();
    switch (way.mergeScene) {
        case MergeSceneType::HOME: return way.paths.empty() ? "home" : "home.song";
        case MergeSceneType::QUEST: return "mission";
        case MergeSceneType::DISCOVERY: break;
        default: return "";
    }
    for (const auto& [step, name] : {std::pair("ALBUM", "album"), {"GENRE", "genre"}, {"ARTIST", "artist"}}) {
        if (way.paths.empty() || way.paths[0] != step) continue;
        return std::string("discover.") + name + (way.paths.size() == 1 ? "_all" : "_single");
    }
    return "discover";
}

}  // namespace game
