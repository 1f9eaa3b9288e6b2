namespace Engine;

public static partial class Physics
{
    private readonly record struct Contact(long Key, Collider A, Collider B)
    {
        public static Contact Of(Collider a, Collider b) =>
            a.Serial < b.Serial ? new(((long)a.Serial << 32) | (uint)b.Serial, a, b) : new(((long)b.Serial << 32) | (uint)a.Serial, b, a);

        /// <summary>False when a side was switched off since, even if it is on again.</summary>
        public bool Lasts => A.IsRunning && B.IsRunning && A.Serial == (int)(Key >> 32) && B.Serial == (int)Key;
    }

    /// <summary>Colliders that moved or were switched on since the last step: only these can have new contacts.</summary>
    private static readonly List<Collider> s_restless = [];
    private static readonly List<Collider> s_near = [];
    private static readonly List<(Hook Hook, Contact Contact)> s_notices = [];
    private static List<Contact> s_contacts = [];
    private static List<Contact> s_lastContacts = [];

    /// <summary>A collider was placed anew.</summary>
    internal static void NoteRestless(Collider collider)
    {
        if (!collider.IsRestless && collider is ShapeCollider)
        {
            collider.IsRestless = true;
            s_restless.Add(collider);
        }
    }

    /// <summary>Finds out who touches whom now, and tells what has changed since the last step.</summary>
    private static void StepContacts()
    {
        PlaceMoved();
        (s_lastContacts, s_contacts) = (s_contacts, s_lastContacts);
        s_contacts.Clear();
        foreach (var contact in s_lastContacts)
        {
            if (contact.Lasts && !contact.A.IsRestless && !contact.B.IsRestless)
            {
                s_contacts.Add(contact);
            }
        }
        foreach (var collider in s_restless)
        {
            if (collider.IsRunning)
            {
                FindContacts((ShapeCollider)collider);
            }
        }
        foreach (var collider in s_restless)
        {
            collider.IsRestless = false;
        }
        s_restless.Clear();
        s_contacts.Sort(static (a, b) => a.Key.CompareTo(b.Key));
        Compare();
        foreach ((var hook, var contact) in s_notices)
        {
            if (hook == Hook.ContactEnd || contact.Lasts)
            {
                Tell(hook, contact.A, contact.B);
            }
            if (hook == Hook.ContactEnd || contact.Lasts)
            {
                Tell(hook, contact.B, contact.A);
            }
        }
    }

    private static void FindContacts(ShapeCollider collider)
    {
        // One of both is a trigger, and somebody hears of it.
        int layers = Layers.TouchedBy(collider.Node.Layer), solids = collider.IsTrigger ? layers : 0;
        s_near.Clear();
        foreach ((var grid, var among) in GridsOf(new(solids, solids, layers, OnlyHeard: collider.Node.ContactHearers == 0)))
        {
            grid.Touching(collider.Min, collider.Max, among, s_near);
        }
        foreach (var near in s_near)
        {
            if (near is not ShapeCollider other || (other.IsRestless && other.Serial <= collider.Serial))
            {
                continue;
            }
            if (Shapes.Overlap(collider.Shape, other.Shape)
                && !ReferenceEquals(other.Node, collider.Node) && !other.Node.IsBelow(collider.Node) && !collider.Node.IsBelow(other.Node))
            {
                s_contacts.Add(Contact.Of(collider, other));
            }
        }
        // Or the last one would hold its whole scene.
        s_near.Clear();
    }

    /// <summary>Both lists are sorted: what is only in the new one begins, what is only in the old one has ended.</summary>
    private static void Compare()
    {
        s_notices.Clear();
        var old = 0;
        foreach (var contact in s_contacts)
        {
            while (old < s_lastContacts.Count && s_lastContacts[old].Key < contact.Key)
            {
                s_notices.Add((Hook.ContactEnd, s_lastContacts[old++]));
            }
            var known = old < s_lastContacts.Count && s_lastContacts[old].Key == contact.Key;
            old += known ? 1 : 0;
            s_notices.Add((known ? Hook.ContactStay : Hook.ContactBegin, contact));
        }
        while (old < s_lastContacts.Count)
        {
            s_notices.Add((Hook.ContactEnd, s_lastContacts[old++]));
        }
    }

    private static void Tell(Hook hook, Collider to, Collider about)
    {
        if (to.IsDestroyed || about.IsDestroyed)
        {
            return;
        }
        var components = to.Node.Components;
        for (var i = 0; i < components.Count && !to.IsDestroyed && !about.IsDestroyed; i++)
        {
            if (components[i].IsRunning)
            {
                components[i].Guard(hook, about);
            }
        }
    }
}
