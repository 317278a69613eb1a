/*
 * Shows four judgement counts, each scaled by the same part, so that a caller who raises the part
 * from 0 to 1 makes them count up together and arrive at the same moment.
 */
#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

// The counts of the four judgements.
class SongAccuracyTextUI : public engine::Component {
public:
    // SetActivePointType uses these values as array indexes, so they must stay consecutive from 0
    // and match its order.
    enum class PointType : int { Perfect = 0, Great = 1, Good = 2, Bad = 3 };
    struct Data {
        int perfect = 0, great = 0, good = 0, bad = 0;
    };
    engine::Ref<engine::Label> _perfectPoint, _greatPoint, _goodPoint, _badPoint;
    engine::Ref<engine::Entity> _perfectPointContainer, _greatPointContainer, _goodPointContainer, _badPointContainer;

    static void ShowPartOf(const engine::Ref<engine::Label>& text, int value, float part);
    void ShowPart(const Data& data, float part) const;  // shows that part, from 0 to 1, of each count
    void SetActivePointType(PointType type, bool isActive) const;
    DESCRIBED(SongAccuracyTextUI, _perfectPoint, _greatPoint, _goodPoint, _badPoint, _perfectPointContainer,
              _greatPointContainer, _goodPointContainer, _badPointContainer)
};

}  // namespace game
