#pragma once
#include "engine/scene/Component.h"
#include "engine/time/Task.h"

namespace engine {
class Label;
}

namespace game::samples {

// Collects the ids of ad networks that an iOS app has to list, from the private spreadsheet at the setting
// ads.ids_sheet_url, which it reads as a service account.
class Read_SKAdNetwork_Data : public engine::Component {
public:
    engine::Ref<engine::Label> text;  // shows them; may be absent
    std::string raw_Data;             // a line for each row
    std::vector<std::string> listSkADNetwork;

    engine::Task<> Init(engine::Delegate<void()> callback);  // called once the sheet was read, and only then
    void Read();

    // The ids in the text of a network's own list, each once.
    static std::vector<std::string> GetSKAdNetworkFromString(std::string_view data);

    DESCRIBED(Read_SKAdNetwork_Data, text, Read)

private:
    void Take(const std::string& answer);
};

}  // namespace game::samples
