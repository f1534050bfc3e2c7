/*
 * Combines skins into one picture for each layer, and animation tracks into one pose for each
 * layer, then draws the layers back to front. onMotion() moves the tracks on; drawList() gathers
 * their poses and repaints only when a pose, look, colour or material has changed. In a list of
 * poses, 0 is the whole figure and layer i is at i + 1.
 */
#include "engine/figure/figure.h"

#include "engine/base/empty.h"
#include "engine/draw/material.h"
#include "engine/frame/game_clock.h"

DEFINE_COMPONENT(Figure)

void Figure::data(Shared<SkeletonData> data) {
    data_ = std::move(data);
    // Running entries hold layer numbers of the old data, so they must go before the new data is
    // posed.
    clear();
    // The first skin besides the one that is always worn; if there is none, that one is worn
    // alone.
    List<Text> usual;
    if (data_)
        for (const auto& [name, skin] : data_->skins)
            if (usual.empty() && name != SkeletonData::kAlwaysWorn) usual = {name};
    skins(usual);
}

bool Figure::skin(std::string_view name) {
    if (!hasSkin(name)) return false;
    skins({name});
    return true;
}

void Figure::skins(const List<Text>& names) {
    skins_ = names.copy();
    looks_ = kEmpty;
    const auto wear = [this](std::string_view name) {
        if (hasSkin(name))
            for (const auto& [layer, picture] : *data_->skins.find(name)) looks_.set(layer, picture);
    };
    // Layers are replaced one by one: if this skin has body and head and a later one only a head,
    // the body stays.
    wear(SkeletonData::kAlwaysWorn);
    for (const Text& name : names) wear(name);
    for (const auto& [layer, picture] : looks_) picture.texture->prepare();
    isPainted_ = false;
}

Text Figure::animation(int track) const {
    const auto entry = size_t(track) < tracks_.size() ? tracks_[size_t(track)]->entry() : nullptr;
    // A clip that has ended is still named until another starts or the track is cleared.
    return entry ? entry->clip->name : nullptr;
}

Shared<FigureEntry> Figure::play(int track, std::string_view name, bool loops) {
    if (!hasAnimation(name)) return nullptr;
    while (tracks_.size() <= size_t(track)) tracks_.push_back(New<FigureTrack>());
    FigureTrack& row = *tracks_[size_t(track)];
    const auto entry = New<FigureEntry>(FigureEntry{ClipRun::from(data_->animations.get(name), loops), {}});
    // Layers are looked up once here, not in each frame. A curve without a layer gets 0, one for
    // layer 1 gets 2.
    for (const MotionCurve& curve : entry->clip->curves)
        entry->moved.push_back(curve.object.empty() ? 0 : data_->layer(curve.object) + 1);
    row.start(entry, row.entry() ? mixes_.get(row.entry()->clip->name + ">" + entry->clip->name) : 0);
    return entry;
}

void Figure::mix(std::string_view from, std::string_view to, float seconds) {
    mixes_.set(std::string(from) + ">" + std::string(to), seconds);
}

void Figure::clear() {
    for (const auto& track : tracks_) track->clear();
}

void Figure::color(Color color) {
    color_ = color;
    isPainted_ = false;
}
void Figure::material(Shared<Material> material) {
    material_ = std::move(material);
    isPainted_ = false;
}

Color Figure::outline() const { return outline_ ? outline_->color("_OutlineColor") : kTransparent; }
void Figure::outline(Color color) {
    if (color == outline()) return;
    outline_ = color.a > 0 ? New<Material>("Rim") : nullptr;
    if (outline_) outline_->color("_OutlineColor", color);
    isPainted_ = false;
}

void Figure::onMotion() {
    // By index, because an event's handler may call play() and make tracks_ grow, which would
    // break iterators.
    for (size_t i = 0; i < tracks_.size(); i++) tracks_[i]->advance(GameClock::frameTime(), onEvent);
}

// A new look appears as soon as its pictures can be drawn at once; until then the old one stays.
bool Figure::isReady() const {
    for (const auto& [layer, picture] : looks_)
        if (!picture.texture->isReady()) return false;
    return true;
}

std::vector<FigurePose> Figure::poses() const {
    // Everything starts from the usual stance each time, so nothing lingers from a stopped
    // animation. Tracks then write in order, the higher ones last.
    std::vector<FigurePose> poses{kStanding};
    if (!data_) return poses;
    for (const FigureLayer& layer : data_->layers) {
        poses.push_back(kStanding);
        poses.back()[size_t(MotionValue::active)] = !layer.isHidden;
    }
    for (const auto& track : tracks_) track->addTo(poses);
    return poses;
}

const DrawList& Figure::drawList() {
    // While new pictures are on their way the old list is returned unchanged, so the figure also
    // holds its pose.
    if (!isPainted_ && !isReady()) return list_;
    std::vector<FigurePose> now = poses();
    if (!isPainted_ || now != poses_) {
        poses_ = std::move(now);
        paint();
        isPainted_ = true;
    }
    return list_;
}

// Brings the joint to the origin, scales and turns there, then puts it back, shifted by the pose.
// With joint (0,370) and y 6, the joint lands on (0,376).
static Affine about(Vec2 joint, const FigurePose& pose) {
    const auto [x, y, z, angle, scaleX, scaleY, alpha, active] = pose;
    const Affine turned = Matrix::of(joint + Vec2{x, y}, Rotation::euler({0, 0, angle}), {scaleX, scaleY, 1}).flat();
    return turned * Affine{.origin = joint * -1};
}

Affine Figure::placeOf(size_t layer) const {
    const FigureLayer& l = data_->layers[layer];
    // Follows the carriers up to the whole figure, whose pose turns about its feet. This ends
    // because the loader refuses circles.
    return (l.on.empty() ? about({}, poses_[0]) : placeOf(data_->layer(l.on))) * about(l.joint, poses_[layer + 1]);
}

void Figure::paint() {
    list_.clear();
    if (!data_ || poses_[0][size_t(MotionValue::active)] < 0.5f) return;
    // A pass of its own before all layers, or the rim of one layer would cover its neighbours.
    if (outline_) paintLayers(outline_);
    paintLayers(material_);
}

void Figure::paintLayers(const Shared<Material>& material) {
    for (size_t i = 0; i < data_->layers.size(); i++) {
        const FigurePicture* const picture = looks_.find(data_->layers[i].name);
        const FigurePose& pose = poses_[i + 1];
        // Curves can give values between 0 and 1; from a half on, the layer shows. Only its own
        // value and the whole figure's count, not that of the layer it hangs on.
        if (!picture || pose[size_t(MotionValue::active)] < 0.5f) continue;
        const float alpha = poses_[0][size_t(MotionValue::alpha)] * pose[size_t(MotionValue::alpha)];
        Quads quads;
        quads.add(picture->area, picture->part, color_.faded(alpha));
        quads.place(placeOf(i));
        list_.add(picture->texture, material, quads);
    }
}
