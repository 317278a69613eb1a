#include "game/safemode/kit/play/SafeModeResultUI.h"

#include "engine/ui/Image.h"
#include "game/safemode/kit/ResultPanel.h"
#include "game/safemode/kit/play/ResultData.h"

namespace game::safemode {

void SafeModeResultUI::OnCreated() {
    SafeModeEventManager::Subscribe(SafeModeEventID::OnGameEnd, {this, &SafeModeResultUI::OnGameEnd});
}

SafeModeRank SafeModeResultUI::CalculateRank(const ResultData& result) {
    constexpr int kLimits[] = {90, 80, 60};  // percent
    return static_cast<SafeModeRank>(ResultPanel::GradeOf(result.accuracy(), kLimits));
}

void SafeModeResultUI::OnGameEnd(const EventData& data) {
    const auto* result = Payload<ResultData>(data);
    if (!result) return;
    const SafeModeRank rank = CalculateRank(*result);
    const auto picture = rankSprites.find(rank);
    if (rankImage && picture != rankSprites.end()) rankImage->sprite = picture->second;
    const int numbers[] = {result->maxCombo, result->accuracy(), result->score};
    resultPanel->Show(numbers, static_cast<std::size_t>(rank));
}

}  // namespace game::safemode
