#pragma once
#include "engine/scene/Component.h"
#include "game/kit/bus/MessageBus.h"

namespace game {

class QuestItemView;
struct Quest;

// Keeps a row for each mission of the active pack below its object.
class QuestList : public engine::Component {
public:
    engine::Ref<engine::Entity> row;
    bool followsChanges = true;

    static std::vector<std::shared_ptr<Quest>> ActiveQuests();
    std::vector<QuestItemView*> Refresh() const;
    DESCRIBED(QuestList, row, followsChanges)

private:
    void OnCreated() override;
    MessageSubscriptions messages_;
};

}  // namespace game
