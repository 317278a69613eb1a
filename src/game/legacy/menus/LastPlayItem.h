#pragma once
#include "engine/scene/Component.h"
#include "engine/time/Routine.h"
#include "game/songs/ConfigSongDataItem.h"

namespace engine {
class Graphic;
class Label;
}  // namespace engine

namespace game {

class SongCover;

// The last song played. While the home screen is scrolled up its cover turns and grows, and its play button gives way
// to a tray that sinks.
class LastPlayItem final : public engine::Component {
public:
    engine::Ref<engine::Label> lbSongTitle;
    engine::Ref<SongCover> coverTf;
    engine::Ref<engine::Entity> datumPoint;
    engine::Ref<engine::Graphic> trayDecorSpriteBtnPlay, btnPlay;
    engine::Vec2 posTrayStart{0}, posTrayEnd{0};

    void SetModel(const SongPtr& song);
    DESCRIBED(LastPlayItem, lbSongTitle, coverTf, datumPoint, trayDecorSpriteBtnPlay, btnPlay, posTrayStart, posTrayEnd)

private:
    void OnFirstFrame() override { Start(TakePlaces()); }
    engine::Routine TakePlaces();
    void OnFrame() override;
    SongPtr model;
    float startCover = 0, distance = 0;  // 0: not known yet
};

}  // namespace game
