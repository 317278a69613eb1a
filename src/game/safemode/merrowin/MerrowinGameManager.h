#pragma once
#include "engine/scene/Entity.h"
#include "game/safemode/merrowin/stage/MerrowinPerfectPoint.h"

namespace game::merrowin {

// Where the two lanes are hit, and how fast the notes come.
class MerrowinGameManager final : public engine::Component {
public:
    static constexpr int kCreationOrder = -5000;
    static MerrowinGameManager* Instance();

    engine::Ref<MerrowinPerfectPoint> perfectPointUp, perfectPointDown;
    float SpeedGameplay = 1;  // units a second

    engine::Vec2 PerfectUpPosition() const { return engine::Vec2(perfectPointUp->Owner().Position()); }
    engine::Vec2 PerfectDownPosition() const { return engine::Vec2(perfectPointDown->Owner().Position()); }
    DESCRIBED(MerrowinGameManager, perfectPointUp, perfectPointDown, SpeedGameplay)

private:
    void OnCreated() override;
};

}  // namespace game::merrowin
