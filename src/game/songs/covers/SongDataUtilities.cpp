/*
 * Offers the cover coroutine to callers that work with callbacks. The task it starts is not handed
 * back, so the callbacks are the only answer.
 */
#include "game/songs/covers/SongDataUtilities.h"

#include "engine/draw/Sprite.h"
#include "game/songs/covers/SongCovers.h"

namespace game {

void SongDataUtilities::LoadCoverImage(const std::string& coverUrl,
                                       std::function<void(engine::Ref<engine::Sprite>)> onComplete,
                                       std::function<void(const std::string& error)> onError) {
    // Everything is passed as a parameter because a coroutine keeps its parameters, while captures
    // would end with this local lambda at the first wait.
    const auto answer = [](std::string url, decltype(onComplete) complete, decltype(onError) fail) -> engine::Task<> {
        LoadedCover cover{{}, "coverUrl is null or empty"};
        if (!url.empty()) cover = co_await LoadCover(url);
        if (cover.sprite && complete) complete(cover.sprite);
        if (!cover.error.empty() && fail) fail(cover.error);
    };
    answer(coverUrl, std::move(onComplete), std::move(onError));
}

}  // namespace game
