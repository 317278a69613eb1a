#pragma once
#include "engine/base/types/Ref.h"

namespace engine {
class Sprite;
}

namespace game {

struct SongDataUtilities {
    // A cover that was loaded before is handed over at once. What arrives but is no picture answers nobody.
    static void LoadCoverImage(const std::string& coverUrl, std::function<void(engine::Ref<engine::Sprite>)> onComplete,
                               std::function<void(const std::string& error)> onError = nullptr);
};

}  // namespace game
