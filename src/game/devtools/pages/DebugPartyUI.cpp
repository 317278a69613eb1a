#include "game/devtools/pages/DebugPartyUI.h"

#include <nlohmann/json.hpp>

#include "engine/base/json/Json.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/TextField.h"
#include "game/liveops/party/Party.h"

namespace game {

void DebugPartyUI::SetData(const Party& p, OnSave save, OnError error) {
    onSave = std::move(save);
    onError = std::move(error);
    id->text = p.id;
    json->SetTextSilently(engine::Json::parse(p.json, nullptr, true, true).dump());  // in one line
}

void DebugPartyUI::OnSaveClicked() {
    if (json->Text().empty()) return onError("json data cannot be null");
    const std::shared_ptr<Party> party = Party::ParseFromJSON(json->Text());
    if (!party) onError("Save error: this is no party");
    else if (party->id != id->text) onError("Save error: you should've not change id");
    else onSave(party);
}

}  // namespace game
