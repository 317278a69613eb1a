#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Label;
class TextField;
}  // namespace engine

namespace game {

struct Party;

// A party in the developers' list: its id, and its document to edit.
class DebugPartyUI : public engine::Component {
public:
    using OnSave = engine::Delegate<void(const std::shared_ptr<Party>&)>;
    using OnError = engine::Delegate<void(const std::string&)>;

    engine::Ref<engine::Label> id;
    engine::Ref<engine::TextField> json;
    void SetData(const Party& p, OnSave save, OnError error);
    void OnSaveClicked();
    DESCRIBED(DebugPartyUI, id, json, OnSaveClicked)

private:
    OnSave onSave;
    OnError onError;
};

}  // namespace game
