#include "game/session/start/StartTileMaker.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "game/assets/offload/OffloadFeaturesManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/PlayFeatures.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/kit/Singleton.h"
#include "game/player/PlayerDataService.h"
#include "game/session/tutorials/first/NewTutorialController.h"
#include "game/session/tutorials/first/TileStartVideo.h"
#include "game/themes/TileSet.h"

namespace game {
namespace {

enum HintType : int { kVideo = 1, kStartNote = 2 };

// The start tile that shows a new player what to do, or null for everybody else.
const OnboardingHintConfig* Hint() {
    if (PlayerDataService::Instance().IsTutorialDone()) return nullptr;
    if (!Singleton::OffloadFeaturesManager().IsIncludedAndEnabled(OffloadFeatureType::OnboardingHintUIX))
        return nullptr;
    return &Singleton::FeatureConfig().OnboardingHint.Config();
}

}  // namespace

TileStart& StartTileMaker::MakeFirst(const TileSet& tileSet) {
    const OnboardingHintConfig* hint = Hint();
    const int type = hint ? hint->OnboardingHintType : 0;
    if (type == kStartNote) return Make(NewTutorialController::Instance().TutorialStartNote());
    if (type != kVideo) return Make(*tileSet.tileStart);
    auto& video = static_cast<TileStartVideo&>(Make(NewTutorialController::Instance().VideoTutorial()));
    video.PlaySoon(hint->VideoType);
    return video;
}

TileStart& StartTileMaker::Make(const TileStart& source) const {
    engine::Entity& copy =
        resolver_ ? resolver_->Instantiate(source.Owner(), &Owner()) : engine::Copy(source.Owner(), &Owner());
    TileStart& tile = *copy.Get<TileStart>();
    tile.SetCam(*GamePlayCore::Instance().cam);
    return tile;
}

void StartTileMaker::Discard(TileStart& tile) {
    tile.Hide();
    engine::Destroy(tile.Owner());
}

engine::Color StartTileMaker::TextColorOf(const TileStart& tile) {
    const engine::Label* text = tile.textStart.Get();
    if (!text && tile.UI) text = tile.UI->Owner().GetBelow<engine::Label>(engine::Inactive::Include);
    return text ? text->color : engine::Color{1, 1, 1, 1};
}

}  // namespace game
