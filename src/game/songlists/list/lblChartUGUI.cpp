#include "game/songlists/list/lblChartUGUI.h"

#include "engine/base/DateTime.h"
#include "engine/ui/Label.h"
#include "game/songlists/commerce/ChartRankingManager.h"
#include "game/ui/LocalizationData.h"

namespace game {

void lblChartUGUI::SetUp(const lblChartData& data) const {
    top->SetActive(data.top);
    bottom->SetActive(!data.top);
    const auto updated = engine::DateTime::Parse(ChartRankingManager::Instance().last_time);
    if (data.top && updated) lbltop->text = LocalizationData::Fill("572", {{"{0}", updated->ToText("yyyy/MM/dd")}});
}

}  // namespace game
