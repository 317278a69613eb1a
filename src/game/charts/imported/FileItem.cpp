/*
 * Fills a row from one listed entry and keeps a copy, so that a later tap has its path and type
 * even after the browser's list has changed.
 */
#include "game/charts/imported/FileItem.h"

#include "engine/ui/Label.h"
#include "game/ui/states/VisualState.h"

namespace game {

void FileItem::Show(const FileBrowser::FileData& data) {
    itemData = data;
    if (nameText) nameText->text = data.name;
    if (state) state->SetState(data.fileType == FileBrowser::FileData::Type::FOLDER ? 0 : 1);
}

void FileItem::Click() {
    if (itemData.fileType == FileBrowser::FileData::Type::FOLDER) FileBrowser::Instance().SetCurrentPath(itemData.path);
    else OnClicked(*this);
}

}  // namespace game
