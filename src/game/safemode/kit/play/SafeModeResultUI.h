#pragma once
#include "engine/scene/Component.h"
#include "game/safemode/kit/SafeModeEventManager.h"

namespace engine {
class Image;
class Sprite;
}  // namespace engine

namespace game::safemode {

class ResultPanel;
struct ResultData;

enum class SafeModeRank : int { S = 0, A = 1, B = 2, C = 3 };
DESCRIBED_ENUM(SafeModeRank, S, A, B, C)

// Shows the result when the play is over: longest combo, accuracy and score on the panel's numbers, and the rank.
class SafeModeResultUI : public engine::Component {
public:
    engine::Ref<ResultPanel> resultPanel;
    std::map<SafeModeRank, engine::Ref<engine::Sprite>> rankSprites;
    engine::Ref<engine::Image> rankImage;

    virtual void OnGameEnd(const EventData& data);
    static SafeModeRank CalculateRank(const ResultData& result);
    DESCRIBED(SafeModeResultUI, resultPanel, rankSprites, rankImage)

protected:
    void OnCreated() override;
};

}  // namespace game::safemode
