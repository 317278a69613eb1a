#include "game/songlists/older/parts/ChartLabelRow.h"

#include "engine/base/DateTime.h"
#include "engine/base/text/Format.h"
#include "engine/ui/Label.h"
#include "game/songlists/commerce/ChartRankingManager.h"
#include "game/songlists/older/WrapSongList.h"
#include "game/ui/LocalizationData.h"

namespace game {

using namespace engine;

void ChartLabelRow::SetUp(const lblChartData& data) {
    top->SetActive(data.top);
    bottom->SetActive(!data.top);
    const std::optional<DateTime> date = DateTime::Parse(ChartRankingManager::Instance().last_time);
    lbltop->text = date ? Format(LocalizationData::Get("572"), date->ToText("yyyy/MM/dd")) : "";
}

}  // namespace game
