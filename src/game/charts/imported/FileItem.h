#pragma once
#include "engine/scene/Component.h"
#include "game/charts/imported/FileBrowser.h"

namespace engine {
class Label;
}

namespace game {

class VisualState;

// A row of the file browser. A tap opens a folder; on a file it raises OnClicked.
class FileItem : public engine::Component {
public:
    engine::Ref<engine::Label> nameText;
    engine::Ref<VisualState> state;  // 0: a folder, 1: a file
    engine::Event<const FileItem&> OnClicked;
    FileBrowser::FileData itemData;

    void Show(const FileBrowser::FileData& data);
    void Click();
    DESCRIBED(FileItem, nameText, state, Click)
};

}  // namespace game
