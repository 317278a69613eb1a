/*
 * Mirrors the active quest pack as rows. Refresh takes a snapshot from ActiveQuests, has a cell
 * made for each quest and sets them in order; OnCreated does this once and then again at each
 * message it subscribed to.
 */
#include "game/rewards/quests/QuestList.h"

#include "game/ads/banners/BannerLayout.h"
#include "game/rewards/QuestManager.h"
#include "game/rewards/quests/QuestItemView.h"
#include "game/ui/popups/Dialog.h"

namespace game {

std::vector<std::shared_ptr<Quest>> QuestList::ActiveQuests() {
    // Without a pack the list is empty, and so no rows are asked for.
    const auto& pack = QuestManager::Instance().ListPlayerQuests();
    return pack ? pack->quests : std::vector<std::shared_ptr<Quest>>();
}

std::vector<QuestItemView*> QuestList::Refresh() const {
    const auto quests = ActiveQuests();
    const auto rows = FillWithCells<QuestItemView>(Owner(), *row, quests.size());
    for (std::size_t i = 0; i < rows.size(); ++i) rows[i]->Set(quests[i]);
    return rows;
}

void QuestList::OnCreated() {
    Refresh();
    messages_.Add(followsChanges ? MessageBusType::UpdateQuest : MessageBusType::UpdateQuestPack,
                  {*this, [this](const Message&) { Refresh(); }});
}

}  // namespace game
