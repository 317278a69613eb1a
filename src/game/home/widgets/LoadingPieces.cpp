/*
 * Stretches the transition background once, on the first frame unless Init has already run,
 * toggles a loading sign each frame, and adds to the run's gameplay hint counter whenever a
 * MAINGAME hint is enabled.
 */
#include "game/home/widgets/LoadingPieces.h"

#include "engine/ui/RectBox.h"
#include "game/app/boot/LazyConfigLoader.h"
#include "game/config/app/GameConst.h"

namespace game {

void ChangeMainBG::Init() {
    if (engine::RectBox* box = bg ? engine::RectBox::Of(*bg) : nullptr) {
        box->Put(engine::BoxPlace::Fill);
        box->SetInsets(0, 0, 0, 0);
    }
    inited = true;
}

void ChangeMainBG::OnFirstFrame() {
    if (!inited) Init();
}

void ChangeMainBG::OnFrame() {
    const LazyConfigLoader& sheets = LazyConfigLoader::Instance();
    // Both conditions must hold, so the sign goes away as soon as either turns false.
    if (lazyBgLoading) lazyBgLoading->SetActive(sheets.IsUsingLazyConfigLoader && sheets.IsStartLazyLoading());
}

void RandomHintLoadingMainGame::OnEnabled() {
    if (hintInScene == HintInScene::MAINGAME) ++GameConst::OfRun().HINT_GAMEPLAY;
}

}  // namespace game
