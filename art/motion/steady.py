"""Takes the jolts out of arms. The solver pushes each hand out of the body frame by frame, and from one to the next it may leap."""
import numpy as np

from .body import matrix_quaternion, quaternion_matrix
from .pose import SIDES

JOLT = .025             # body units that a joint may be off its way
CALM = .01              # and once it is smoothed
AGILITY = .6            # of its way before or after: the faster it moves, the more it may turn aside
MOST_ROUNDS = 60


def steady(frames, body, loops, kept):
    """Smooths an arm around each jolt, as often as it takes. `kept` frames stay as they are, and so do the ends of a clip that stops."""
    kept = kept | (set() if loops else {0, len(frames) - 1})
    for side in SIDES:
        chain = [side + part for part in ('Shoulder', 'Arm', 'ForeArm', 'Hand')]
        turns = np.array([[matrix_quaternion(f.turns[body.parent[b]].T @ f.turns[b]) for b in chain] for f in frames])
        touched = set()
        for _ in range(MOST_ROUNDS):
            off_way = jolts(turns, chain, body, loops, CALM if touched else JOLT)
            rough = {(i + j) % len(frames) for i in off_way for j in range(4)} - kept
            if not rough:
                break
            touched |= rough
            turns = np.array([softened(turns, i) if i in rough else turns[i] for i in range(len(turns))])
        for i in touched:
            move_arm(frames[i], chain, turns[i], body)


def jolts(turns, chain, body, loops, limit):
    """The frames a step before those from which elbow or wrist leaves its way, as the chest sees them."""
    found, places = set(), [[], []]
    for pose in turns:
        whole, at = np.eye(3), np.zeros(3)
        for i, (bone, turn) in enumerate(zip(chain[:-1], pose)):
            whole = whole @ quaternion_matrix(turn)
            at = at + whole @ (body.rest[chain[i + 1]] - body.rest[bone])
            if i > 0:
                places[i - 1].append(at)
    for path in places:
        steps = np.diff(np.array(path + path[:3] if loops else path), axis=0)
        before, step, after = steps[:-2], steps[1:-1], steps[2:]
        turn = after - before
        share = np.clip(((step - before) * turn).sum(1) / np.maximum((turn**2).sum(1), 1e-12), 0, 1)
        off = np.linalg.norm(step - before - turn * share[:, None], axis=1)
        free = limit * body.unit + AGILITY * np.maximum(np.linalg.norm(before, axis=1), np.linalg.norm(after, axis=1))
        found |= set(np.flatnonzero(off > free))
    return found


def softened(turns, i):
    """An arm half-way between its pose and those of its neighbours."""
    here = turns[i]
    near = [turns[j % len(turns)] for j in (i - 1, i + 1)]
    total = 2 * here + sum(n * np.where((n * here).sum(1, keepdims=True) < 0, -1, 1) for n in near)
    return total / np.linalg.norm(total, axis=1, keepdims=True)


def move_arm(frame, chain, turns, body):
    """Its fingers go with the hand."""
    hand = frame.turns[chain[-1]]
    fingers = {bone: hand.T @ frame.turns[bone] for bone in body.order if bone.startswith(chain[-1]) and bone != chain[-1]}
    for bone, turn in zip(chain, turns):
        frame.turns[bone] = frame.turns[body.parent[bone]] @ quaternion_matrix(turn)
    for bone, turn in fingers.items():
        frame.turns[bone] = frame.turns[chain[-1]] @ turn
    frame.at = body.places(frame.turns, frame.hips)
