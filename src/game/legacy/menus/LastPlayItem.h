#pragma once
#include "engine/scene/Component.h"
#include "engine/time/Routine.h"
#include "game/songs/ConfigSongDataItem.h"

namespace engine {
class Graphic;
class Label;
}  // namespace engine

namespace game {

// The last song played. Its cover turns and grows while the home screen is scrolled up.
class LastPlayItem final : public engine::Component {
public:
    engine::Ref<engine::Label> lbSongTitle;
    engine::Ref<engine::Entity> coverTf, datumPoint;
    engine::Ref<engine::Graphic> trayDecorSpriteBtnPlay, btnPlay;

    void SetModel(const SongPtr& song);
    DESCRIBED(LastPlayItem, lbSongTitle, coverTf, datumPoint, trayDecorSpriteBtnPlay, btnPlay)

private:
    void OnFirstFrame() override { Start(TakePlaces()); }
    engine::Routine TakePlaces();
    void OnFrame() override;
    SongPtr model;
    engine::Vec2 startCover{0};
    float distance = 0;  // 0: not known yet
};

}  // namespace game
