#include "engine/figure/figure.h"

#include "engine/base/empty.h"
#include "engine/frame/game_clock.h"

DEFINE_COMPONENT(Figure)

void Figure::data(Shared<SkeletonData> data) {
    data_ = std::move(data);
    clear();
    skins(data_ && !data_->skins.empty() ? List<Text>{data_->skins.entry(0).first} : nullptr);
}

bool Figure::skin(std::string_view name) {
    if (!hasSkin(name)) return false;
    skins({name});
    return true;
}

void Figure::skins(const List<Text>& names) {
    skins_ = names.copy();
    looks_ = kEmpty;
    for (const Text& name : names)
        if (hasSkin(name))
            for (const auto& [layer, picture] : *data_->skins.find(name)) looks_.set(layer, picture);
    for (const auto& [layer, picture] : looks_)
        if (picture) picture->prepare();
    isPainted_ = false;
}

Text Figure::animation() const {
    const auto entry = tracks_.empty() ? nullptr : tracks_.front()->entry();
    return entry ? entry->clip->name : nullptr;
}

Shared<FigureEntry> Figure::play(int track, std::string_view name, bool loops) {
    if (!hasAnimation(name)) return nullptr;
    while (tracks_.size() <= size_t(track)) tracks_.push_back(New<FigureTrack>());
    FigureTrack& row = *tracks_[size_t(track)];
    const auto entry = New<FigureEntry>(FigureEntry{ClipRun::from(data_->animations.get(name), loops)});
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

void Figure::onMotion() {
    for (size_t i = 0; i < tracks_.size(); i++) tracks_[i]->advance(GameClock::frameTime(), onEvent);
}

// A new look appears as soon as its pictures can be drawn at once; until then the old one stays.
bool Figure::isReady() const {
    for (const auto& [layer, picture] : looks_)
        if (picture && !picture->isReady()) return false;
    return true;
}

const DrawList& Figure::drawList() {
    if (!isPainted_ && !isReady()) return list_;
    FigurePose pose = kStanding;
    for (const auto& track : tracks_) track->addTo(pose);
    if (!isPainted_ || pose != pose_) {
        pose_ = pose;
        paint();
        isPainted_ = true;
    }
    return list_;
}

void Figure::paint() {
    const auto [x, y, z, angle, scaleX, scaleY, alpha, active] = pose_;
    const Affine place = Matrix::of({x, y}, Rotation::euler({0, 0, angle}), {scaleX, scaleY, 1}).flat();
    list_.clear();
    if (!data_ || active < 0.5f) return;
    for (const Text& layer : data_->layers) {
        const Shared<Texture> picture = looks_.get(layer);
        if (!picture) continue;
        const Vec2 size = picture->size();
        Quads quads;
        quads.add({-size.x / 2, 0, size.x, size.y}, {0, 0, 1, 1}, color_.faded(alpha));
        quads.place(place);
        list_.add(picture, material_, quads);
    }
}
