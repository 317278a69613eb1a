#include "game/home/SmoothSwichScene.h"

#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "engine/ui/UiTweens.h"

namespace game {

void SmoothSwichScene::OnCreated() {
    const auto cover = engine::TheAssets().Load<engine::Template>("templates/app/SceneCover");
    cover_ = engine::Copy(*cover, &Owner()).GetBelow<engine::Image>(engine::Inactive::Include);
}

void SmoothSwichScene::Show(bool show, float fadeOut) { Start(Fade(show, fadeOut)); }

engine::Routine SmoothSwichScene::Fade(bool show, float fadeOut) const {
    co_await engine::NextFrame();
    engine::TheTweens().Kill(*cover_);
    if (show) {
        cover_->SetEnabled(true);
        engine::FadeTo(*cover_, 1, 0.2).From(0);
    } else if (cover_->Enabled()) {
        engine::FadeTo(*cover_, 0, fadeOut).From(1).OnComplete([cover = cover_] { cover->SetEnabled(false); });
    }
}

}  // namespace game
