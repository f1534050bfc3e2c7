#include "engine/draw/picture_worker.h"

#include <SDL_image.h>

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

#include "engine/base/error.h"

// Everything that both threads touch is behind its lock.
class PictureWorker {
public:
    // Never freed: textures may outlive any static.
    static PictureWorker& instance() {
        static auto& worker = *new PictureWorker();
        static const struct Stop {
            ~Stop() { worker.stop(); }
        } atEnd;
        return worker;
    }

    void add(const std::shared_ptr<PreparedPicture>& picture) {
        const std::lock_guard guard(lock_);
        waiting_.push_back(picture);
        changed_.notify_all();
    }

    bool isReady(const PreparedPicture& p) {
        const std::lock_guard guard(lock_);
        return p.state_ == PreparedPicture::State::Ready;
    }

    // Nothing when the worker had not begun: the caller is quicker than the queue.
    PreparedPicture::Levels take(PreparedPicture& p) {
        std::unique_lock guard(lock_);
        changed_.wait(guard, [&] { return p.state_ != PreparedPicture::State::Working; });
        p.state_ = PreparedPicture::State::Taken;
        ahead_ -= bytesOf(p.levels_);
        changed_.notify_all();
        return std::move(p.levels_);
    }

private:
    // What is ready but not drawn yet takes no more memory than a few pages full of figures.
    static constexpr size_t kMostAhead = 64 << 20;

    PictureWorker() {
        IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG);  // not from two threads at once
        thread_ = std::thread([this] { run(); });
    }

    void stop() {
        {
            const std::lock_guard guard(lock_);
            ends_ = true;
            changed_.notify_all();
        }
        thread_.join();
    }

    static size_t bytesOf(const PreparedPicture::Levels& levels) {
        size_t sum = 0;
        for (const Pixels& p : levels) sum += p.rgba.size();
        return sum;
    }

    void run() {
        std::unique_lock guard(lock_);
        while (true) {
            changed_.wait(guard, [this] { return ends_ || !waiting_.empty(); });
            if (ends_) return;
            const std::weak_ptr<PreparedPicture> next = waiting_.front();
            waiting_.pop_front();
            work(next, guard);
        }
    }

    void work(const std::weak_ptr<PreparedPicture>& next, std::unique_lock<std::mutex>& guard) {
        std::shared_ptr<PreparedPicture> picture = next.lock();
        if (!picture || picture->state_ != PreparedPicture::State::Waiting) return;
        picture->state_ = PreparedPicture::State::Working;
        guard.unlock();
        PreparedPicture::Levels levels;
        try {
            levels = PreparedPicture::levelsOf(Pixels::decode(*picture->file_));
        } catch (const std::exception&) {
            // Whoever draws it meets the same error and can say whose picture it is.
        }
        guard.lock();
        ahead_ += bytesOf(levels);
        picture->levels_ = std::move(levels);
        picture->state_ = PreparedPicture::State::Ready;
        changed_.notify_all();
        ready_.push_back(next);
        auto held = dropOldest();
        held.push_back(std::move(picture));
        guard.unlock();
        held.clear();  // may be the last to hold one, which takes the lock again
        guard.lock();
    }

    // Those that nobody drew for long; they are made when somebody does.
    std::vector<std::shared_ptr<PreparedPicture>> dropOldest() {
        std::vector<std::shared_ptr<PreparedPicture>> held;
        std::erase_if(ready_, [](const auto& p) { return p.expired(); });
        for (; ahead_ > kMostAhead && ready_.size() > 1; ready_.pop_front()) {
            held.push_back(ready_.front().lock());
            if (!held.back()) continue;
            ahead_ -= bytesOf(held.back()->levels_);
            held.back()->levels_.clear();
        }
        return held;
    }

    std::mutex lock_;
    std::condition_variable changed_;
    std::deque<std::weak_ptr<PreparedPicture>> waiting_, ready_;
    size_t ahead_ = 0;  // bytes that are ready and not taken
    bool ends_ = false;
    std::thread thread_;
};

std::shared_ptr<PreparedPicture> PreparedPicture::start(std::shared_ptr<const std::string> file) {
    auto picture = std::make_shared<PreparedPicture>(std::move(file));
    PictureWorker::instance().add(picture);
    return picture;
}

PreparedPicture::~PreparedPicture() {
    if (state_ != State::Taken) PictureWorker::instance().take(*this);
}

bool PreparedPicture::isReady() const { return PictureWorker::instance().isReady(*this); }

PreparedPicture::Levels PreparedPicture::take() {
    Levels levels = PictureWorker::instance().take(*this);
    return levels.empty() ? levelsOf(Pixels::decode(*file_)) : std::move(levels);
}

PreparedPicture::Levels PreparedPicture::levelsOf(Pixels pixels) {
    pixels.multiplyByAlpha();
    Levels levels;
    levels.push_back(std::move(pixels));
    while (levels.back().width > 1 || levels.back().height > 1) levels.push_back(levels.back().halved());
    return levels;
}
