/*
 * Loads tab-separated sheets into a small table and checks how cells become fields, how the artist
 * index follows, and that a sheet with an error leaves the table as it was. The marks on Row's
 * fields decide what an empty cell or an absent column gives.
 */
#include "../TestRun.h"
#include "game/config/tables/GConfigDataTable.h"

using namespace game;

namespace {

struct Row {
    int id = 0;
    std::string artist;
    float speed = 1;
    bool locked = false;
    std::string note = "-";
    DESCRIBED(Row, id, (artist, Mark::EmptyCell("nobody")), (speed, Mark::EmptyCell("2")), locked,
              (note, Mark::OptionalColumn))
};
struct Table : GConfigDataTable<Row> {
    Table() : GConfigDataTable("Rows") {}
    void OnDataLoaded() override { RebuildIndexField("artist"); }
};

struct Tables : TestRun {
    Table table;
    engine::LogCapture log;
};

// Mixed line ends, a blank line, an indented comment and a row without its last cell are all
// tolerated; rows 1, 3 and 4 remain.
constexpr const char* kSheet =
    "id\tartist\tspeed\tlocked\tnote\r\n"
    "1\tBach\t1.5\ttrue\tgood\r\n"
    "\n"
    "  // 2\tnot this one\n"
    "3\t\t\tfalse\n"
    "4\tBach\t1\tfalse\t";

}  // namespace

TEST_F(Tables, ColumnsFollowTheFields) {
    table.LoadFromString(kSheet);
    table.LoadFromString(kSheet);  // in place of the first
    ASSERT_EQ(table.count(), 3);
    EXPECT_TRUE(table.records[0]->locked);
    EXPECT_EQ(table.records[0]->note, "good");
    EXPECT_EQ(table.records[1]->artist, "nobody");
    EXPECT_EQ(table.records[1]->speed, 2);
    EXPECT_EQ(table.records[1]->note, "-");
    EXPECT_EQ(table.FindRecordByIndex("artist", "Bach")->id, 1);
    EXPECT_EQ(table.FindRecordsByIndex("artist", "Bach").size(), 2u);
    EXPECT_TRUE(table.AppendConfigFromData(kSheet));
    // Appending keeps rows whose ids are already there: 3 + 3.
    EXPECT_EQ(table.count(), 6);
}

TEST_F(Tables, ABadSheetChangesNothing) {
    table.LoadFromString(kSheet);
    // Row 5 is good, but the bad speed in row 6 must keep both out. The heading names just id, so
    // cells go by position.
    EXPECT_FALSE(table.AppendConfigFromData("id\n5\tBach\t1\tfalse\n6\tBach\tfast\tfalse"));
    EXPECT_TRUE(log.Has("line 3: speed: "));
    EXPECT_FALSE(table.AppendConfigFromData("id\n5\tBach"));
    EXPECT_FALSE(table.AppendConfigFromData(""));
    EXPECT_THROW(table.LoadFromString("id\nfive\tBach\t1\tfalse"), std::runtime_error);
    EXPECT_EQ(table.count(), 3);
    table.LoadFromString(kSheet);
    EXPECT_EQ(table.count(), 3);
}
