#include "game/home/SmoothSwichScene.h"

#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "engine/ui/UiTweens.h"
#include "game/app/SceneManager.h"
#include "game/app/stack/SSSceneManager.h"
#include "game/home/widgets/loading/ChangeMainBG.h"

namespace game {

void SmoothSwichScene::OnCreated() {
    if (!objBG) objBG = engine::Copy(*engine::TheAssets().Load<engine::Template>("templates/app/SceneCover"), &Owner());
    cover_ = objBG->GetBelow<engine::Image>(engine::Inactive::Include);
}

void SmoothSwichScene::OnFirstFrame() {
    if (changeMainBG) changeMainBG->Init();
}

void SmoothSwichScene::Show(bool show, float fadeOut) { Start(Fade(show, fadeOut)); }

engine::Routine SmoothSwichScene::Fade(bool show, float fadeOut) {
    co_await engine::NextFrame();
    engine::TheTweens().Kill(*cover_);
    cover_->SetEnabled(show || cover_->color.a > 0);
    if (show) engine::FadeTo(*cover_, 1, 0.2).From(0);
    else if (cover_->Enabled())
        uncovering_ =
            engine::FadeTo(*cover_, 0, fadeOut).From(1).OnComplete([cover = cover_] { cover->SetEnabled(false); });
}

void SmoothSwichScene::ShowFunc(OnFunctionStart func) { Start(FadeInAndCall(std::move(func))); }

engine::Routine SmoothSwichScene::FadeInAndCall(OnFunctionStart func) {
    co_await engine::NextFrame();
    uncovering_.Kill();  // its end would switch the cover off in the middle of the change
    cover_->SetEnabled(true);
    engine::FadeTo(*cover_, 1, 0.1).OnComplete(std::move(func));
}

void SmoothSwichScene::ShowNow(bool killTween) {
    cover_->color.a = 1;
    if (killTween) engine::TheTweens().Kill(*cover_);
}

void SmoothSwichScene::Hide(float time, engine::Delegate<void()> callback) {
    if (!cover_) return;
    engine::FadeTo(*cover_, 0, time).OnComplete([cover = cover_, callback] {
        cover->SetEnabled(false);
        if (callback) callback();
    });
}

void SmoothSwichScene::OffBG() const {
    if (BG) BG->SetActive(false);
}

bool SmoothSwichScene::IsCovering() const { return cover_ && cover_->Enabled() && cover_->color.a > 0; }

void SmoothSwichScene::MoveToGamePlay() { Start(OpenAfterPause(Scenes::GamePlay, false)); }
void SmoothSwichScene::ResetSongList() { Start(OpenAfterPause(Scenes::MergeSceneUI_3, true)); }

engine::Routine SmoothSwichScene::OpenAfterPause(Scenes scene, bool anew) {
    Show(true, 0.2f);
    SceneManager::OpenScene(Scenes::Empty);
    co_await engine::UnscaledSeconds(2);
    if (SSSceneManager* stack = SSSceneManager::Instance(); stack && anew)
        stack->DestroyScene(engine::KeyToText(scene));
    SceneManager::OpenScene(scene);
}

}  // namespace game
