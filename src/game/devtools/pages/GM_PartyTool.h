#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Entity.h"

namespace engine {
class Label;
class ListCell;
class TextField;
class Toggle;
class VirtualList;
}  // namespace engine

namespace game {

struct Party;

// The page that moves the parties' clock, says how many of them may begin now, and edits their documents. Clock and
// edits outlast a restart.
class GM_PartyTool : public engine::Component {
public:
    engine::Ref<engine::Toggle> fakeTime;
    engine::Ref<engine::TextField> year, month, day, hour, minute, zone;
    engine::Ref<engine::Label> time, active, available;
    engine::Ref<engine::Entity> settings, listPanel;
    engine::Ref<engine::VirtualList> list;

    void FakeTime_OnToggle(bool isOn);
    void OnApplyClicked();  // the time in the fields becomes now
    // Each puts what was typed into its range.
    void OnEndYear(const std::string& content);
    void OnEndMonth(const std::string& content);
    void OnEndDay(const std::string& content);
    void OnEndHour(const std::string& content);
    void OnEndMinute(const std::string& content);
    void OnEndZone(const std::string& content);

    void OnRefreshClicked() { UpdateActiveParty(); }
    void OnViewActiveClicked();
    void OnViewAllClicked();
    void OnCloseClicked();  // the list, else the page

    void SavePartyData(const std::shared_ptr<Party>& party);
    static void ThrowError(const std::string& error);

    DESCRIBED(GM_PartyTool, fakeTime, year, month, day, hour, minute, zone, time, active, available, settings,
              listPanel, list, FakeTime_OnToggle, OnApplyClicked, OnEndYear, OnEndMonth, OnEndDay, OnEndHour,
              OnEndMinute, OnEndZone, OnRefreshClicked, OnViewActiveClicked, OnViewAllClicked, OnCloseClicked)

private:
    using Parties = std::vector<std::shared_ptr<Party>>;
    void OnEnabled() override;
    void OnDisabled() override { tempActive.clear(); }
    void AllowEditing(bool isOn) const;
    void ShowTime() const;
    void UpdateActiveParty();
    void ShowEventData(const Parties& parties);
    engine::ListCell* OnGetItemByIndex(engine::VirtualList& cells, int index);

    Parties tempActive, data;  // those that may begin now; those in the list
};

}  // namespace game
