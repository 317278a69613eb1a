#pragma once
#include "engine/scene/Component.h"
#include "game/result/card/SongAccuracyTextUI.h"

namespace engine {
class Image;
class Label;
class Sprite;
}  // namespace engine

namespace game {

// The score with the judgements, in one of two layouts, and the badge of a clean play.
class SongPointController : public engine::Component {
public:
    engine::Ref<engine::Label> _levelPoint;
    engine::Ref<SongAccuracyTextUI> _songAccuracyTextUI, _newSongAccuracyTextUI;
    engine::Ref<engine::Image> _badgeImage;
    std::vector<engine::Ref<engine::Sprite>> _badgeSprites;  // all perfect, without a slip, finished

    SongAccuracyTextUI* GetAccuracyTextContainer() const;
    engine::Routine ShowPoint(int levelPoint, SongAccuracyTextUI::Data data,
                              float eachAnimTime);  // 1 / that many seconds
    void ShowBadgeIfCan(float badgeAnimTime) const;
    void SetActivePointType(SongAccuracyTextUI::PointType type, bool isActive) const;
    DESCRIBED(SongPointController, _levelPoint, _songAccuracyTextUI, _newSongAccuracyTextUI, _badgeImage, _badgeSprites)
};

}  // namespace game
