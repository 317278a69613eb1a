#include "game/result/extras/StarCrownResultController.h"

#include "engine/base/text/Format.h"
#include "engine/base/text/Text.h"
#include "engine/motion/timelines/Timeline.h"
#include "engine/ui/UiTweens.h"
#include "game/audio/AudioEffectManager.h"
#include "game/effects/scenes/StarEffectResultController.h"
#include "game/songs/Stars.h"
#include "game/ui/LocalizationData.h"

namespace game {

using namespace engine;

namespace {
constexpr float kLeadIn = 0.5f;  // seconds
}

void StarCrownResultController::SetStarCrown(int stars) {
    numberStarCrown = stars;
    running_.End();
    running_ = StartStep(AnimStarCrown(stars));
}

Routine StarCrownResultController::AnimStarCrown(int stars) {
    const bool crowns = stars > kStars;
    objStar->Owner().SetActive(!crowns);
    objStarDefault->SetActive(!crowns);
    objCrown->Owner().SetActive(crowns);
    objCrownDefault->SetActive(crowns);
    if (starEffect && starEffect->Active()) starEffect->Play(stars);

    int left = crowns ? stars - kStars : stars;
    for (const Ref<Entity>& mark : crowns ? listObjCrown : listObjStar) mark->SetActive(left-- > 0);
    const Ref<Timeline> timeline = crowns ? objCrown : objStar;
    timeline->Stop();
    timeline->SetTime(0);
    co_await Seconds(kLeadIn);
    timeline->Play();
}

void StarCrownResultController::SetAnimScore(int score, bool isBestScore, int highScore) const {
    imgBestScore->SetActive(isBestScore);
    CountTo(*txtScore, 0, score, 1).SetDelay(kLeadIn);
    if (isBestScore) {
        AudioEffectManager::Instance().PlayNewBestScore();
        txtHighScore->SetText("<b>" + ToUpper(LocalizationData::Get("6")) + "</b>");
        txtHighScore->color = Color();
        return;
    }
    RectBox& line = *txtHighScore->Owner().Get<RectBox>();
    line.SetAnchors(rectHighScore->AnchorMin(), rectHighScore->AnchorMax());
    line.SetPivot(rectHighScore->Pivot());
    line.SetSizeDelta(rectHighScore->SizeDelta());
    line.SetAnchoredPosition(rectHighScore->AnchoredPosition());
    const std::string text = LocalizationData::Get("138"), best = FormatNumber(highScore, "N0");
    const std::string filled = Replace(text, "[highScore]", best);
    txtHighScore->SetText(filled == text ? text + best : filled);
}

}  // namespace game
