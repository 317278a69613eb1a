#include "game/devtools/pages/GM_PartyTool.h"

#include <fmt/format.h>

#include "engine/base/text/ParseNumber.h"
#include "engine/ui/Label.h"
#include "engine/ui/list/VirtualList.h"
#include "engine/ui/widgets/TextField.h"
#include "engine/ui/widgets/Toggle.h"
#include "game/devtools/pages/DebugPartyUI.h"
#include "game/devtools/panel/GMTool.h"
#include "game/kit/logging/LogV2.h"
#include "game/liveops/party/PartyManager.h"

namespace game {
namespace {

int Clamped(const std::string& content, int fallback, int least, int most) {
    return std::clamp(engine::ParseNumber<int>(content).value_or(fallback), least, most);
}
// Changes the party in place: its listeners stay subscribed.
void Edit(Party& party, const Party& as) {
    party.startAt = as.startAt;
    party.endAt = as.endAt;
    party.features = as.features;
    party.conditionBegin = as.conditionBegin;
    party.json = as.json;
}
std::string TwoDigits(int number) { return fmt::format("{:02}", number); }

}  // namespace

void GM_PartyTool::OnEnabled() {
    fakeTime->SetSilently(PartyDebug::CheatEnabled());
    AllowEditing(fakeTime->IsOn());
    ShowTime();
    settings->SetActive(true);
    listPanel->SetActive(false);
    available->text = fmt::format("{} PARTY available", PartyManager::Instance().Parties().size());
    UpdateActiveParty();
}

// ---------------------------------------------------------------- the clock
void GM_PartyTool::AllowEditing(bool isOn) const {
    for (const auto& field : {year, month, day, hour, minute, zone}) field->SetInteractable(isOn);
}
void GM_PartyTool::ShowTime() const {
    const engine::DateTime now = PartyManager::Instance().CurrentTime();
    const std::pair<const engine::Ref<engine::TextField>&, const char*> fields[] = {
        {year, "yyyy"}, {month, "MM"}, {day, "dd"}, {hour, "HH"}, {minute, "mm"}, {zone, "zz"}};
    for (const auto& [field, picture] : fields) field->SetTextSilently(now.ToText(picture));
    time->text = (PartyDebug::CheatEnabled() ? "FAKE Time: " : "Server Time: ") + now.ToText("dd/MM/yyyy HH:mm zz");
}
void GM_PartyTool::FakeTime_OnToggle(bool isOn) {
    PartyDebug::SetCheatEnabled(isOn);
    AllowEditing(isOn);
}

void GM_PartyTool::OnApplyClicked() {
    if (PartyDebug::CheatEnabled()) {
        const std::string text = fmt::format("{}/{}/{} {}:{}:00 {}:00", month->Text(), year->Text(), day->Text(),
                                             hour->Text(), minute->Text(), zone->Text());
        if (const auto moment = engine::DateTime::Parse(text, "MM/yyyy/dd HH:mm:ss zzz")) {
            PartyDebug::SetFakeTime("");
            PartyDebug::SetFakeTime((moment->ToLocal() - PartyManager::Instance().CurrentTime()).ToText());
        } else {
            ThrowError("cant convert date: " + text + ", exception: there is no such date");
        }
    }
    ShowTime();
}

void GM_PartyTool::OnEndYear(const std::string& content) {
    year->SetTextSilently(fmt::format("{:04}", Clamped(content, 2023, 2023, 9999)));
}
void GM_PartyTool::OnEndMonth(const std::string& content) {
    month->SetTextSilently(TwoDigits(Clamped(content, 1, 1, 12)));
}
void GM_PartyTool::OnEndDay(const std::string& content) { day->SetTextSilently(TwoDigits(Clamped(content, 1, 1, 31))); }
void GM_PartyTool::OnEndHour(const std::string& content) {
    hour->SetTextSilently(TwoDigits(Clamped(content, 0, 0, 23)));
}
void GM_PartyTool::OnEndMinute(const std::string& content) {
    minute->SetTextSilently(TwoDigits(Clamped(content, 0, 0, 59)));
}
// The first character is the sign: a minus, or else it counts as a plus.
void GM_PartyTool::OnEndZone(const std::string& content) {
    const int hours = content.empty() ? 0 : Clamped(content.substr(1), 0, 0, 12);
    zone->SetTextSilently((content.starts_with('-') ? "-" : "+") + TwoDigits(hours));
}

// ---------------------------------------------------------------- the parties
void GM_PartyTool::UpdateActiveParty() {
    tempActive.clear();
    const PartyManager& manager = PartyManager::Instance();
    for (const auto& party : manager.Parties()) {
        if (party->CheckCondition(manager.CurrentTime())) tempActive.push_back(party);
    }
    active->text = fmt::format("{} PARTY active", tempActive.size());
}
void GM_PartyTool::OnViewActiveClicked() { ShowEventData(tempActive); }
void GM_PartyTool::OnViewAllClicked() { ShowEventData(PartyManager::Instance().Parties()); }
void GM_PartyTool::ShowEventData(const Parties& parties) {
    data = parties;
    settings->SetActive(false);
    listPanel->SetActive(true);
    list->Show(static_cast<int>(data.size()), {this, &GM_PartyTool::OnGetItemByIndex});
}
engine::ListCell* GM_PartyTool::OnGetItemByIndex(engine::VirtualList& cells, int index) {
    engine::ListCell& cell = cells.Take();
    cell.Owner().Get<DebugPartyUI>()->SetData(*data.at(static_cast<std::size_t>(index)),
                                              {this, &GM_PartyTool::SavePartyData}, &GM_PartyTool::ThrowError);
    return &cell;
}
void GM_PartyTool::OnCloseClicked() {
    if (!listPanel->OwnActive()) return GMTool::Instance()->ClosePage();
    listPanel->SetActive(false);
    settings->SetActive(true);
}

void GM_PartyTool::SavePartyData(const std::shared_ptr<Party>& party) {
    const Parties& all = PartyManager::Instance().Parties();
    const auto same = std::ranges::find(all, party->id, &Party::id);
    if (same != all.end()) Edit(**same, *party);
    UpdateActiveParty();
    PartyDebug::SetLocalParty(party->id, party->json);
}
void GM_PartyTool::ThrowError(const std::string& error) { LogV2::LogError("Error: " + error); }

}  // namespace game
