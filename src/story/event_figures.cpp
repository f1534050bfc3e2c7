/*
 * Chooses who speaks, and shows, moves and lights the figures of a story. Two fixed faces take
 * turns by `faceID`, while named figures are copies of one pattern, kept by name in one list for
 * the stage and one for the inset picture. Figures that go are only hidden, so a later command
 * with the same name finds them again.
 */
#include "story/event_figures.h"

#include "cards/my_unit_sprite.h"
#include "engine/tween/tween_place.h"
#include "story/event_node.h"

DEFINE_COMPONENT(EventFigures)

void EventFigures::talk(const EventNode& line) {
    if (line.faceID >= 0 && !inWipeMode) {
        // Starting with the left side marked, face 1100 comes up on the right, 1200 then on the
        // left, and 1100 again on the right; a repeated number only changes the look.
        const bool isNew = line.faceID != CurrentFace;
        if (isNew) CurrentFace = line.faceID, isRightTalking = !isRightTalking;
        speaker = isRightTalking ? FaceRight : FaceLeft;
        isNew ? takeTurn(line) : speaker->look(line);
    }
    // A figure named by `param` takes the word from the face, so the name plate follows its side.
    if (const auto figure = figures().get(line.param)) speaker = figure, speaker->look(line);
}

void EventFigures::takeTurn(const EventNode& line) {
    const Ref<EventFigure> listener = isRightTalking ? FaceLeft : FaceRight;
    speaker->object().active(true);
    speaker->show(line);
    speaker->light(true), listener->light(false);
    speaker->unit->UpdateSortOrder(1), listener->unit->UpdateSortOrder(0);
}

void EventFigures::enter(const EventNode& node) {
    EventFigure& figure = makeFigure(faceList, node.param, FaceLeft->object().parent());
    figure.light(node.isHighlight);
    if (figure.show(node)) figure.object().position({node.x, node.y});
}

void EventFigures::leave(const EventNode& node) {
    if (const auto figure = faceList.get(node.param)) figure->object().active(false);
}
void EventFigures::move(const EventNode& node) {
    if (const auto figure = faceList.get(node.param))
        TweenPosition::Begin(figure->object(), node.duration, {node.x, node.y});
}
void EventFigures::change(const EventNode& node) {
    if (const auto figure = figures().get(node.param)) figure->look(node);
}
void EventFigures::highlight(const EventNode& node) {
    if (const auto figure = faceList.get(node.param)) figure->light(node.isHighlight);
}

EventFigure& EventFigures::makeFigure(const Figures& all, const Text& name, const Ref<Object>& root) {
    Ref<EventFigure>& figure = all[name];
    if (!figure) {
        figure = FaceWipe->object().copy(root).get<EventFigure>();
        figure->object().position({});
    }
    figure->object().active(true);
    return *figure;
}

void EventFigures::openWipe(const EventNode& node) {
    constexpr float kFaceHeight = 300;
    closeWipe();
    EventFigure& figure = makeFigure(wipeList, node.param, WipeRoot);
    figure.object().scale(node.wipeChaScale);
    figure.show(node);
    // The root shifts against the wanted point: wipeCamX 50 and wipeCamY 0 give (-50, -300).
    WipeRoot->position({-node.wipeCamX, -(node.wipeCamY != 0 ? node.wipeCamY : kFaceHeight)});
    Wipe->active(true);
    inWipeMode = true;
}

void EventFigures::closeWipe() {
    Wipe->active(false);
    for (const auto& [name, figure] : wipeList) figure->object().active(false);
    inWipeMode = false;
}

void EventFigures::Clear() {
    closeWipe();
    for (const auto& [name, figure] : faceList) figure->object().active(false);
    FaceLeft->object().active(false), FaceRight->object().active(false);
    speaker = nullptr;
    // With no current face the next one counts as new, so takeTurn shows it again after the hiding
    // above.
    CurrentFace = -1;
}
