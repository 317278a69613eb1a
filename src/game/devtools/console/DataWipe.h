#pragma once
#include <string>

namespace game {

// Deletes all that the game has stored on the phone: preferences, files and the event database. Only preferences that
// are set in the same frame are still written, so whoever calls it ends the game.
void ClearAllData();

// Empties the data folder of all but what the stand-in servers remember there.
void DeleteDataFiles();

// Empties a folder of the game's; what cannot be deleted is logged and stays. Links are removed, not followed.
void DeleteAllFilesAndFolders(const std::string& path, const std::string& butFile = {});

// Drops every table of the event database.
void ClearDB();

}  // namespace game
