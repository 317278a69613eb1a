#pragma once
#include "engine/base/events/Delegate.h"
#include "game/kit/screens/MergeSceneType.h"

namespace game {

// A request to show a tab of the home screen and something in it. One of the callbacks tells how it went.
struct NavigateData {
    MergeSceneType mergeScene = MergeSceneType::NONE;
    std::vector<std::string> paths = {};  // "GENRE", "Pop"
    engine::Delegate<void()> onSuccess = {}, onFail = {};

    void Answer(bool succeeded) const {
        if (const auto& callback = succeeded ? onSuccess : onFail) callback();
    }
};

// The data of the message NavigateDiscoveryTarget.
struct DiscoveryNavigationRequest {
    std::string Destination;  // "album", "genre", "difficulty" or "artist"
    std::string Id;
};

}  // namespace game
