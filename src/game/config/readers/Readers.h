#pragma once
// Readers around the configuration tables: sheets on a worker, XML into records.
#include "engine/scene/Component.h"
#include "engine/time/Workers.h"

namespace game {

// Unused in the game.
struct FileHelpersThread {
    // A table with what the sheet holds, also when that made no sense: then it is not `isLoaded`.
    template <class Table>
    static std::shared_ptr<Table> ReadString(std::string_view content) {
        auto table = std::make_shared<Table>();
        table->AppendConfigFromData(content);
        return table;
    }
    // The same on a worker; null for no content.
    template <class Table>
    static engine::Task<std::shared_ptr<Table>> LoadFromString(std::string content) {
        return engine::TheWorkers().Run(
            [content = std::move(content)] { return content.empty() ? nullptr : ReadString<Table>(content); });
    }
};

// Fills a described record from XML. Members are child elements or attributes of their name; the children of a list's
// element are its items. What is no XML, or does not fit the record, throws. Unused in the game.
class XMLParser {
public:
    template <class T>
    static T XMLParse(std::string_view xmlText) {
        T record{};
        Read(engine::TypeOf<T>(), &record, xmlText);
        return record;
    }
    template <class T>
    static T XMLParseFromFile(const std::string& path) {
        return XMLParse<T>(ReadFile(path));
    }

private:
    static void Read(const engine::Type& type, void* record, std::string_view xmlText);
    static std::string ReadFile(const std::string& path);
};

// For developers: logs the rows of a built-in sheet of song packs.
class TestCSV : public engine::Component {
public:
    std::string txt = "albums";
    void ParseCSV() const;
    DESCRIBED(TestCSV, txt, ParseCSV)
};

}  // namespace game
