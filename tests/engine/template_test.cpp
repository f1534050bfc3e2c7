/*
 * Builds object trees from XML pieces and checks what ends up in their components. The fixture
 * resets the engine and makes the in-memory table the source of pieces; a test then gets a
 * template by name or parses inline XML, makes a tree and reads fields and slots from it. Room and
 * Hall append each operation they run to a string, so one comparison shows which handlers ran, on
 * which component and in what order. Mistakes in the XML surface as log lines, which LogCapture
 * collects.
 */
#include "engine/template/template.h"

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/scene/handlers.h"
#include "engine/scene/named_fields.h"

namespace {

// Attributes give members by their exact name: "Center" is accepted, "Centre" is reported as a
// mistake.
enum class Align { Left, Center };

class Lamp : public Component {
    COMPONENT(Lamp, Component)
public:
    FIELD(Text, text);
    // A Lamp gets 40 unless an attribute says otherwise; the lamp piece sets 60, and an element
    // that uses the piece can override that again, as the ceiling does with 100.
    FIELD(int, watts) = 40;
    FIELD(Align, align) = Align::Left;
    FIELD(Map<Text, int>, hours);
    FIELD(List<int>, colors);
    FIELD(Handlers, click);
};
DEFINE_COMPONENT(Lamp)

class Shade : public Lamp {
    // Inherits watts, so an object holding both Lamp and Shade has two takers for that attribute.
    // The mistakes test needs this clash.
    COMPONENT(Shade, Lamp)
};
DEFINE_COMPONENT(Shade)

class Room : public Component {
    COMPONENT(Room, Component)
public:
    // Filled by the object of the same name when no attribute names one: the room piece has a
    // "ceiling" but no "floor", so floor stays empty there.
    SLOT(Lamp, ceiling);
    SLOT(Lamp, floor);
    SLOT(Object, door);
    // Filled from a comma-separated attribute, in the order written: "ceiling, spare" puts the
    // ceiling at 0 and the spare at 1.
    SLOTS(Lamp, all);
    OPERATION(Switch)
    OPERATION(Dim)
    OPERATION(Choose)
    void Switch() { log += "switch "; }
    // The trailing blank separates entries, so expected logs must end in a blank too.
    void Dim(int watts) { log += "dim" + std::to_string(watts) + " "; }
    void Choose(Ref<Lamp> lamp) { log += "choose-" + lamp->object().name() + " "; }
    std::string log;
};
DEFINE_COMPONENT(Room)

const std::map<std::string, std::string, std::less<>> files{
    {"pieces/lamp", R"x(<object component="Lamp" watts="60"/>)x"},
    {"pieces/frame", R"x(<object expose="title=title.text, close=title.click, titleName=title.name" content="body">
        <lamp name="title"/><object name="body" position="0,-50"/></object>)x"},
    {"pieces/desk", R"x(<frame expose="light=shine.watts, place=shine.position" content="drawer">
        <lamp name="shine" click="Room.Choose(control); Hall.Open"/><object name="drawer"/></frame>)x"},
    {"pieces/pair",
     R"x(<object expose="light=left.light, words=left.title"><desk name="left"/><desk name="right"/></object>)x"},
    {"room", R"x(<frame name="room" component="Room" title="Hall" close="Room.Switch" all="ceiling, spare">
        <lamp name="ceiling" watts="100" align="Center" hours="{'on': 18}" click="Room.Dim(7); Room.Choose(control)"/>
        <lamp name="spare" click="Room.Dim(ceiling.watts)"/>
        <object name="door" active="false"/>
    </frame>)x"},
};

struct TemplateTest : testing::Test {
    void SetUp() override {
        resetAll();
        Template::source([](std::string_view name) -> Text {
            // The map's transparent std::less lets find take the string_view without building a
            // string. Elements are looked up under "pieces/", so a lamp element asks for
            // "pieces/lamp", while byName("room") asks for "room".
            const auto it = files.find(name);
            return it == files.end() ? Text() : Text(it->second);
        });
    }
};

// Being a Room as well, Hall inherits its slots, operations and log, and answers handlers
// addressed to Room.
class Hall : public Room {
    COMPONENT(Hall, Room)
public:
    SLOT(Lamp, title);
    SLOT(Room, inner);
    SLOT(Object, self);
    // The object looked for is named "Text", not "textLamp".
    SLOT_AS(Lamp, textLamp, Text);
    // The attribute is "type"; only C++ code uses the name kind.
    FIELD_AS(int, kind, type) = 0;
    OPERATION(Open)
    void Open() { log += "open "; }
};
DEFINE_COMPONENT(Hall)

}  // namespace

TEST_F(TemplateTest, PiecesFieldsSlotsAndEvents) {
    const LogCapture log;
    const auto source = Template::byName("room");
    ASSERT_TRUE(source);
    Object& object = source->make();
    // A second tree from the same template is destroyed at once. The checks below read the first
    // one, so the two must not share objects.
    source->make().destroyNow();
    Room& room = *object.get<Room>();
    // The empty floor slot counts as no mistake here.
    EXPECT_EQ(log.lines.size(), 0u);

    EXPECT_EQ(room.ceiling->watts, 100);
    EXPECT_EQ(room.ceiling->align, Align::Center);
    EXPECT_EQ(room.ceiling->hours.get("on"), 18);
    // A list without an attribute is still a list, not null.
    EXPECT_FALSE(room.ceiling->colors == nullptr);
    EXPECT_FALSE(room.floor);
    EXPECT_FALSE(room.door->active());
    EXPECT_EQ(room.all.size(), 2u);
    // The spare has no watts of its own and keeps the 60 of the lamp piece.
    EXPECT_EQ(room.all[1]->watts, 60);
    // The frame names "body" as its content, so children written inside a frame element land in
    // body, not directly under the root. Body sits at y -50, which the ceiling's world position
    // shows.
    EXPECT_EQ(&room.ceiling->object(), object.child("body")->child("ceiling"));
    EXPECT_EQ(room.ceiling->object().worldPosition().y, -50);
    // The title attribute of the room goes through the frame's expose list to the text of the lamp
    // inside.
    EXPECT_EQ(object.child("title")->get<Lamp>()->text, "Hall");

    // The frame exposes this click as "close", which the room sets to Room.Switch. The ceiling
    // then runs two calls in order, giving "dim7 choose-ceiling ", where control is the clicked
    // lamp. The spare passes the ceiling's watts, giving "dim100 ".
    object.child("title")->get<Lamp>()->click.run();
    room.ceiling->click.run();
    room.all[1]->click.run();
    EXPECT_EQ(room.log, "switch dim7 choose-ceiling dim100 ");
}

// Attributes reach inner objects by exposed names or by dotted paths. Light passes from pair to
// desk to the watts of shine and would give 7, but the path left.shine.watts sets 8. The same lamp
// is renamed to "near" and moved by left.place, so later lookups use the new name.
TEST_F(TemplateTest, EveryPartOfAPieceIsWithinReach) {
    const LogCapture log;
    Object& page = Template::parse(R"x(<object component="Hall" self="." type="3">
        <pair name="pair" light="7" words="One" right.title="Two" left.shine.name="near" left.shine.watts="8"
              left.place="1,2" right.drawer.component="Room" right.drawer.floor="lamp"/>
        <lamp name="lamp"/>
    </object>)x",
                                   "page")
                       ->make();
    // Reports each message as its own failure, which tells more than a wrong count would.
    for (const auto& line : log.lines) ADD_FAILURE() << line.text;
    const Object &left = *page.child("pair")->child("left"), &right = *page.child("pair")->child("right");
    // The path in the XML skips body, but the tree does not: a desk is a frame, and shine lies in
    // the frame's content.
    const Object& near = *left.child("body")->child("near");
    EXPECT_EQ(near.get<Lamp>()->watts, 8);
    EXPECT_EQ(near.position(), Vec3(1, 2, 0));
    EXPECT_EQ(left.child("title")->get<Lamp>()->text, "One");
    EXPECT_EQ(right.child("title")->get<Lamp>()->text, "Two");
    // The drawer lies deep inside the pair, yet its floor attribute was written on the page and so
    // finds the page's lamp.
    EXPECT_EQ(right.child("body")->child("drawer")->get<Room>()->floor, page.child("lamp")->get<Lamp>());
    // A dot names the object that carries the attribute.
    EXPECT_EQ(page.get<Hall>()->self, &page);
    EXPECT_EQ(page.get<Hall>()->kind, 3);

    // The click comes from the desk piece and addresses Room and Hall. Both calls reach the page's
    // Hall, as it is a Room too.
    near.get<Lamp>()->click.run();
    EXPECT_EQ(page.get<Hall>()->log, "choose-near open ") << "a piece speaks to the page around it";
}

TEST_F(TemplateTest, SlotsFindWhatIsMeantForThem) {
    Object& page = Template::parse(R"x(<object component="Hall">
        <object name="inner"><object component="Room"><object><lamp name="floor"/></object></object></object>
        <object><object><object name="ceiling"><lamp/></object></object></object>
        <lamp name="Text"/>
    </object>)x",
                                   "page")
                       ->make();
    const Hall& hall = *page.get<Hall>();
    // The floor lamp lies below a nested object with a Room of its own, and that Room takes it.
    EXPECT_FALSE(hall.floor) << "it belongs to the room inside";
    // The object named "inner" has no Room itself; the slot takes the one on its child. The
    // ceiling below is found the same way.
    ASSERT_TRUE(hall.inner);
    EXPECT_TRUE(hall.inner->floor);
    EXPECT_TRUE(hall.textLamp);
    EXPECT_TRUE(hall.ceiling) << "a piece stands for what is in it";
}

TEST_F(TemplateTest, CopiesShareNothingAndPointIntoThemselves) {
    Object& first = Template::byName("room")->make();
    Object& second = first.copy(first);
    Room& room = *second.get<Room>();
    // Changing the copy's lamp and emptying its list must leave the original with 100 watts and
    // two entries.
    room.all[0]->watts = 1;
    room.all.clear();
    EXPECT_EQ(first.get<Room>()->all.size(), 2u);
    EXPECT_EQ(first.get<Room>()->ceiling->watts, 100);
    // The copied handler has to act on the copy's Room. If it still pointed to the original, the
    // text would appear in the log of first.
    room.ceiling->click.run();
    EXPECT_EQ(room.log, "dim7 choose-ceiling ");
    EXPECT_EQ(first.get<Room>()->log, "");
}

TEST_F(TemplateTest, MistakesNameFileLineAndTheNearestMatch) {
    // Gives the first message only, or an empty string when nothing was logged. The capture lives
    // inside the lambda, so no case sees the messages of another. Parsing alone must find the
    // mistakes, as nothing is made here.
    const auto messageOf = [](const std::string& xml) {
        const LogCapture log;
        Template::parse(xml, "a.xml");
        return log.lines.empty() ? std::string() : log.lines.front().text;
    };
    // Each XML text stands beside its first message. Lines count from 1 in the parsed text, so a
    // lamp after two line breaks is reported at a.xml:3. For the desk, whose click needs a Room,
    // the line is that of the desk element in the page, not a place within the piece. A similar
    // name is suggested when there is one.
    const std::pair<const char*, const char*> cases[] = {
        {"<object>\n<lmp/></object>", "a.xml:2: no piece is named \"lmp\""},
        {"<object component='Lmap'/>", "a.xml:1: no component is named \"Lmap\"; did you mean \"Lamp\"?"},
        {"<lamp wats='1'/>", "a.xml:1: \"object\" has no field \"wats\"; did you mean \"watts\"?"},
        {"<lamp watts='many'/>", "a.xml:1: watts cannot be \"many\""},
        {"<lamp align='Centre'/>", "a.xml:1: align cannot be \"Centre\""},
        {"<object component='Room' ceiling='lamb'><lamp name='lamp'/></object>",
         "a.xml:1: ceiling: no object is named \"lamb\"; did you mean \"lamp\"?"},
        {"<object component='Room'>\n\n<lamp click='Room.Swich'/></object>",
         "a.xml:3: Room has no operation \"Swich\"; did you mean \"Switch\"?"},
        {"<object component='Lamp Shade' watts='1'/>",
         "a.xml:1: Lamp and Shade both have a field \"watts\"; name the component too"},
        {"<object expose='name=x.watts'><lamp name='x'/></object>", "a.xml:1: expose: \"name\" is the element's own"},
        {"<object expose='a=x.wats'><lamp name='x'/></object>",
         "a.xml:1: expose: \"a=x.wats\" is not attribute=object.field"},
        {"<object>\n<desk/></object>", "a.xml:2: no component or object is named \"Room\""},
        {"<object>\n<lamp</object>", "a.xml:2: Error parsing start element tag"},
        {"<object component='Room'><lamp name='celing'/></object>",
         "a.xml:1: Room has nothing for \"ceiling\"; did you mean \"celing\"?"},
        {"<object component='Room'><lamp name='table'/></object>", ""},
    };
    // Needed by the last two cases and therefore set before the loop. An empty ceiling slot is
    // told when a similar name exists, such as "celing"; with only "table" around, nothing is
    // logged.
    Template::tellsEmptySlots = true;
    for (const auto& [xml, message] : cases) EXPECT_EQ(messageOf(xml), message);
}
