#pragma once
#include "engine/records/record.h"

struct EventNode;

// One answer of a choice. Fields that end in "to" name the tag of the node that follows.
struct EventNodeOption {
    RECORD(EventNodeOption)
    FIELD(Text, name);  // who says it; empty: the player
    FIELD(Text, message);
    FIELD(Text, to);
    FIELD(Text, femaleTo);
    FIELD(Text, maleTo);
    FIELD(Text, pickFlagKey);  // the player's flag that remembers this answer for good

    EventNode* next = nullptr;  // set by linkEvents, like that of nodes
};

// A step of a story: a line with its staging, or a command. Scripts are lists of them as JSON, one for each language:
//
//   {"faceID": 1100, "skin": "happy", "message": "Good evening, <name>! Did you see the moth?"},
//   {"command": "switch", "option": [{"message": "Which moth?", "to": "moth"}, {"message": "I did.", "to": "end"}]},
//   {"tag": "moth", "command": "char on", "param": "moth", "assetName": "5002", "x": -360, "y": -410},
//   {"param": "moth", "name": "Gloomoth", "message": "This one."},
//   {"tag": "end", "faceID": 1100, "message": "Good night!"}
//
// Only the command "switch" offers its options. A `faceID` brings its figure along; "char on" is for others beside it.
struct EventNode {
    RECORD(EventNode)
    // What is inside of the inset picture: its figure's size, and which point of it stands in the middle.
    FIELD(float, wipeChaScale) = 1;
    FIELD(float, wipeCamY) = 0;  // 0: as high as a face
    FIELD(float, wipeCamX) = 0;

    FIELD(Text, command);  // empty: a line
    FIELD(Text, name);     // of who speaks; without one there is no name plate
    FIELD(Text, message);
    FIELD(int, faceID) = -1;  // the card that speaks; below 0 the faces stay
    FIELD(Text, assetName);   // a card's number, or a bundle's path
    FIELD(Text, skin);        // mood and clothes
    FIELD(List<Text>, skinAnimate);
    FIELD(Text, param);  // the name of a figure, flag, effect or animation
    FIELD(float, x) = 0;
    FIELD(float, y) = 0;
    FIELD(float, duration) = 0;
    FIELD(Text, style);  // "noborder", or the sprite of the text's border

    FIELD(Text, music);
    FIELD(Text, cv);
    FIELD(Text, sound);
    FIELD(Text, background);
    FIELD(Text, cg);
    FIELD(Text, prefab);  // a cut-scene

    FIELD(Text, tag);
    FIELD(List<Shared<EventNodeOption>>, option);
    FIELD(Text, to);
    FIELD(Text, femaleTo);
    FIELD(Text, maleTo);
    FIELD(bool, isHighlight) = true;

    EventNode* next = nullptr;

    EventNode() = default;
    EventNode(Text name, Text message, int faceID)
        : name(std::move(name)), message(std::move(message)), faceID(faceID) {}

    bool IsLine() const { return command.empty(); }
    // Of the option with that index, or of the node itself for a negative one.
    EventNode* Next(int index) const;
    bool IsEnd() const { return !next && option.empty(); }
};

// Whoever walks the nodes holds their list: links keep nothing alive, for stories may run in circles.
using EventNodes = List<Shared<EventNode>>;

EventNode* FindEventNode(const EventNodes& nodes, std::string_view tag);
// Leads each node to the one that its tags name for this player, or else to its neighbour.
void linkEvents(const EventNodes& nodes);
// The nodes up to `end`, linked so that the story is over after it.
EventNodes sliceOfEvents(const EventNodes& nodes, int start, int end);
