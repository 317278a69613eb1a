#pragma once
#include "engine/scene/Component.h"
#include "engine/time/Task.h"
#include "game/songs/ConfigSongDataItem.h"

namespace engine {
class Graphic;
class Image;
class Sprite;
}  // namespace engine

namespace game {

// Shows the cover of a song, album or artist, and lets it light what is around. One that has to be loaded fades in;
// until it is here, a song that came with the game has its built-in cover.
class SongCover : public engine::Component {
public:
    engine::Ref<engine::Image> picture;
    std::vector<engine::Ref<engine::Graphic>> lights;  // take the cover's colour

    void Show(SongPtr song);  // shows its square cover
    // Shows the song's built-in cover when the picture cannot be had.
    void Show(std::string url, SongPtr song = nullptr);
    void ShowFetched(std::string contentId);  // shows the content service's picture of an artist
    void ShowSprite(engine::Ref<engine::Sprite> cover);

    static engine::Ref<engine::Sprite> BuiltIn(const ConfigSongDataItem& song);  // null when the game came without it
    DESCRIBED(SongCover, picture, lights)

private:
    struct Source {
        std::string url;
        SongPtr song;
        std::string contentId;
        friend bool operator==(const Source&, const Source&) = default;
    };
    void ShowFrom(Source source);
    enum class Meanwhile : std::uint8_t { Nothing, WhatIsShown };
    engine::Task<> Load(Source source, Meanwhile meanwhile);
    engine::Task<> ShowBuiltIn(Source source, engine::Task<engine::Ref<engine::Sprite>> loading);
    static engine::Task<engine::Ref<engine::Sprite>> Fetch(Source source);
    void Put(engine::Ref<engine::Sprite> cover, bool fadesIn, std::shared_ptr<engine::Object> builtIn = {});

    Source source_;
    bool isMissing_ = false;                   // its picture did not come, and another stands in its place
    std::shared_ptr<engine::Object> builtIn_;  // held while it is shown
};

}  // namespace game
