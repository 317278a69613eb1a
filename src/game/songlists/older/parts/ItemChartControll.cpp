#include "game/songlists/older/parts/ItemChartControll.h"

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace game {

using namespace engine;

namespace {

constexpr int kNotCharted = 21;  // a previous rank

}  // namespace

void ItemChartControll::SetData(const ChartDataParseItem& data) {
    lblRank->text = std::to_string(data.rank);
    if (!listImgRank.empty())
        imgRank->sprite = listImgRank[std::min<std::size_t>(std::max(data.rank, 1), listImgRank.size()) - 1];
    const int climbed = data.previous - data.rank;
    const std::size_t status = data.previous >= kNotCharted ? 0 : climbed > 0 ? 1 : climbed < 0 ? 2 : 3;
    for (std::size_t i = 0; i < lStatus.size(); ++i) lStatus[i]->SetActive(i == status);
    if (status >= lStatus.size() || status == 0 || status == 3) return;
    if (Label* places = lStatus[status]->GetBelow<Label>()) places->text = std::to_string(std::abs(climbed));
}

}  // namespace game
